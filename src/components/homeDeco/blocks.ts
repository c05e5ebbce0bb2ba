import { defineAsyncComponent, h, type Component } from 'vue'
import NearView from '@/components/NearView.vue'
import BlankSpace from './blocks/BlankSpace.vue'
import Carousel from './blocks/Carousel.vue'
import CombinationWrap from './blocks/CombinationWrap.vue'
import Cube from './blocks/Cube.vue'
import DividerLine from './blocks/DividerLine.vue'
import HotArea from './blocks/HotArea.vue'
import Lunbo from './blocks/Lunbo.vue'
import Nav from './blocks/Nav.vue'
import Notice from './blocks/Notice.vue'
import ServicePhone from './blocks/ServicePhone.vue'
import SortList from './blocks/SortList.vue'
import TopCatNav from './blocks/TopCatNav.vue'

/** Loads a block only when the buyer has scrolled near it. For blocks that play something or send requests of their own. */
const whenNear = (load: () => Promise<Component>): Component => {
  const Block = defineAsyncComponent(load)
  return (block: object) => h(NearView, null, () => h(Block, block))
}

/**
 * Component of each block type; unknown types draw nothing. Blocks that are often on the first screen are bundled with the page,
 * and so are tiny ones, for which a request would take longer. All others are loaded when a page contains them.
 */
export const blocks: Record<string, Component> = {
  top_cat_nav: TopCatNav,
  lunbo: Lunbo,
  carousel: Carousel,
  nav: Nav,
  gonggao: Notice,
  tupianzuhe: CombinationWrap,
  cube: Cube,
  hot_area: HotArea,
  more_tab: SortList,
  kefu: ServicePhone,
  fzx: DividerLine,
  fzkb: BlankSpace,
  tuijianshangpin: defineAsyncComponent(() => import('./blocks/RecommendedGoods.vue')),
  points_goods: defineAsyncComponent(() => import('./blocks/PointsGoods.vue')),
  more_cat: defineAsyncComponent(() => import('./blocks/Activity1.vue')),
  more_goods: defineAsyncComponent(() => import('./blocks/Activity2.vue')),
  mvoe_goods: defineAsyncComponent(() => import('./blocks/Activity2.vue')),
  dapei: defineAsyncComponent(() => import('./blocks/Match.vue')),
  fuwenben: defineAsyncComponent(() => import('./blocks/RichTextC.vue')),
  live: whenNear(() => import('./blocks/Media.vue')),
  svideo: whenNear(() => import('./blocks/Media.vue')),
  new_live: whenNear(() => import('./blocks/SwiperLive.vue')),
  o2ostore: whenNear(() => import('./blocks/O2oStoreList.vue')),
}
