import { defineAsyncComponent, type Component } from 'vue'
import Lunbo from './blocks/Lunbo.vue'
import Nav from './blocks/Nav.vue'
import TopCatNav from './blocks/TopCatNav.vue'

/** What draws each type of block. Those that no first screen begins with are loaded when a page has them; a type that isn't here draws nothing. */
export const blocks: Record<string, Component> = {
  top_cat_nav: TopCatNav,
  lunbo: Lunbo,
  nav: Nav,
  carousel: defineAsyncComponent(() => import('./blocks/Carousel.vue')),
  gonggao: defineAsyncComponent(() => import('./blocks/Notice.vue')),
  kefu: defineAsyncComponent(() => import('./blocks/ServicePhone.vue')),
  fuwenben: defineAsyncComponent(() => import('./blocks/RichTextC.vue')),
  tupianzuhe: defineAsyncComponent(() => import('./blocks/CombinationWrap.vue')),
  cube: defineAsyncComponent(() => import('./blocks/Cube.vue')),
  hot_area: defineAsyncComponent(() => import('./blocks/HotArea.vue')),
  fzx: defineAsyncComponent(() => import('./blocks/DividerLine.vue')),
  fzkb: defineAsyncComponent(() => import('./blocks/BlankSpace.vue')),
  tuijianshangpin: defineAsyncComponent(() => import('./blocks/RecommendedGoods.vue')),
  more_tab: defineAsyncComponent(() => import('./blocks/SortList.vue')),
}
