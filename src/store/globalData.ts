import { reactive } from 'vue'
import config from '@/config'

/** The configuration beside what is learnt while the app starts. */
export const globalData = reactive({
  ...config,
  /** The mall's setting for its web form. */
  isH5: undefined as string | undefined,
  /** Room below the last row on phones without a home button. */
  bottomSateArea: 0 as 0 | '30rpx',
  statusBarHeight: 0,
  locate_setting: undefined as unknown,
  locationInfo: undefined as unknown,
})
