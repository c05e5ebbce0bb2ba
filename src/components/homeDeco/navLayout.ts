import type { DecoBlock } from '@/utils/decoPage'

/** The settings of an icon navigation. */
export interface NavBlock extends DecoBlock {
  /** Layout: "tag-nav" is a list of two columns. */
  style_set?: string
  /** Position of the icon in an entry of the grid. */
  icon_set?: 'up' | 'left' | 'no-icon' | string
  /** Size of the icon. The unit is 1/375 of the screen's width. */
  slide?: number | string
  /** "scroll" splits the entries into pages of `page_num` entries. */
  page_set?: string
  page_num?: number | string
}

type Layout = 'up' | 'no-icon' | 'left' | 'tags'

export const layoutOf = ({ style_set, icon_set }: NavBlock): Layout => {
  if (icon_set === 'no-icon') return 'no-icon'
  return style_set === 'nav' && (icon_set === 'up' || icon_set === 'left') ? icon_set : 'tags'
}

/** Size of an icon in rpx. */
export const iconSizeOf = (block: NavBlock) => {
  const size = Number(block.slide) || 0
  return 2 * (layoutOf(block) === 'left' ? Math.min(size, 54) : size)
}

/** Pages of entries to swipe through. A single page if the block doesn't split them. */
export const pagesOf = <Entry>(entries: Entry[], { page_set, page_num }: NavBlock): Entry[][] => {
  const length = page_set === 'scroll' && Number(page_num) > 0 ? Number(page_num) : entries.length
  return Array.from({ length: Math.ceil(entries.length / length) || 0 }, (_, page) => entries.slice(page * length, (page + 1) * length))
}

/** Height of the swiped area in rpx; `count` is the number of entries on its first page. */
export const areaHeightOf = (block: NavBlock, count: number) => {
  const rows = Math.ceil(count / 5)
  return {
    'up': (2 * Number(block.slide) + 51) * rows + 40,
    'no-icon': 56 * rows + 30,
    'left': 126 * rows + 30,
    'tags': 180 * Math.ceil(count / 2) + 30,
  }[layoutOf(block)]
}
