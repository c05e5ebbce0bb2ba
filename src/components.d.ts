import type emptyData from '@/components/emptyData.vue'
import type LoadFailed from '@/components/LoadFailed.vue'
import type loadingState from '@/components/loadingState.vue'
import type loginPop from '@/components/loginPop.vue'
import type svgGroup from '@/components/svgGroup.vue'
import type TopHeader from '@/components/TopHeader.vue'
import type { PopupLayer } from '@/shell'

/** The components that every template can use without importing them. */
declare module 'vue' {
  interface GlobalComponents {
    PopupLayer: typeof PopupLayer
    emptyData: typeof emptyData
    LoadFailed: typeof LoadFailed
    loadingState: typeof loadingState
    loginPop: typeof loginPop
    svgGroup: typeof svgGroup
    TopHeader: typeof TopHeader
  }
}
