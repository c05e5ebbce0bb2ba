import { reactive } from 'vue'
import config from '@/config'
import type { Area } from './location'

/** The configuration beside what is learnt while the app starts. */
export const globalData = reactive({
  ...config,
  /** The mall's setting for its web form. */
  isH5: undefined as string | undefined,
  /** Room below the last row on phones without a home button. */
  bottomSateArea: 0 as 0 | '30rpx',
  statusBarHeight: 0,
  /** Whether the mall lets the app locate the phone; known once it did. */
  locate_setting: false,
  /** Where the phone was found in this run. */
  locationInfo: undefined as Area | undefined,
})
