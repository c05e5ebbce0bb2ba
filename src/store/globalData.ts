import { reactive } from 'vue'
import config from '@/config'
import type { Area } from './location'

/** Build settings, plus values that the app reads at its start. */
export const globalData = reactive({
  ...config,
  /** Setting `use_model_h5` of the mall: "1" when shared links lead straight to its website. */
  isH5: undefined as string | undefined,
  /** Space below the last row on phones without a home button. */
  bottomSateArea: 0 as 0 | '30rpx',
  statusBarHeight: 0,
  /** Whether the mall's settings allow locating the phone. While false, the app reads these settings again before each attempt. */
  locate_setting: false,
  /** The phone's position, found since the app's start. */
  locationInfo: undefined as Area | undefined,
})
