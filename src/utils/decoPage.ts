import type { DecoPage } from '@/api/system'
import { rpx, windowInfo } from '@/shell'
import type { DecoLink } from './decoLink'
import { tidy } from './tidy'

/** A block of a decorated page. The fields of each type are declared by its component. */
export interface DecoBlock {
  type: string
  /** 1 if the block is shown. */
  is_show?: number | string
  /** In px on a screen 375 px wide; by default the margin of the block's type. */
  top_margin?: number | string
  bottom_margin?: number | string
  /** Background colour. */
  color?: string
  data?: unknown
  id?: unknown
}

/** Picture of a welcome popup, which shows when a page is opened. The size is in rpx. */
export interface DecoOpenImage extends DecoLink {
  imgUrl?: string
  width?: number | string
  height?: number | string
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null

const readList = <Row>(text: string | undefined): Row[] => {
  const list: unknown = tidy(JSON.parse(text || '[]'))
  if (!Array.isArray(list)) throw new SyntaxError('This is no list')
  return list.filter(isRecord) as Row[]
}

/** The blocks of a page; null if there are none. Throws if `data` isn't valid JSON. */
export const readBlocks = (page: DecoPage | undefined): DecoBlock[] | null => {
  const blocks = readList<DecoBlock>(page?.data)
  return blocks.length ? blocks : null
}

/** Pictures and size of a page's welcome popup, named as the component `HomeDeco` expects them. Throws if `showTip` isn't valid JSON. */
export const readOpenScreen = (page: DecoPage | undefined) => {
  const home_page_img = readList<DecoOpenImage>(page?.showTip)
  const [first] = home_page_img
  if (!first) return { home_page_img }
  const { windowWidth, windowHeight } = windowInfo()
  return { home_page_img, width: first.width || 0.75 * windowWidth * 1.8, height: first.height || 0.56 * windowHeight * 1.8 }
}

/** Whether the page begins with the mall's category bar. */
export const beginsWithCategories = (blocks: DecoBlock[]) => blocks[0]?.type === 'top_cat_nav'

/** Rows of a block's list; empty when the list is missing or broken. */
export const rowsOf = <Row>(list: unknown): Row[] => Array.isArray(list) ? list.filter(isRecord) as Row[] : []

/** Converts a margin to rpx; `usual` applies when it is missing. */
export const marginOf = (margin: number | string | undefined, usual: number) => margin == null || margin === '' ? usual : 2 * Number(margin)

/** The style of a block's box: its background, and the space inside it. */
export const boxOf = ({ top_margin, bottom_margin, color }: DecoBlock, usualTop: number, usualBottom: number) => ({
  paddingTop: rpx(marginOf(top_margin, usualTop)),
  paddingBottom: rpx(marginOf(bottom_margin, usualBottom)),
  background: color,
})

/** The style of a box with space around it. */
export const outerBoxOf = ({ top_margin, bottom_margin, color }: DecoBlock, usual: number) => ({
  marginTop: rpx(marginOf(top_margin, usual)),
  marginBottom: rpx(marginOf(bottom_margin, usual)),
  background: color,
})

/** The banners of a stored text; none when it is missing or broken. */
export const readBanners = (text: string | undefined) => {
  try {
    return readList<DecoOpenImage & { bg_color?: string }>(text).filter(({ imgUrl }) => imgUrl)
  } catch {
    return []
  }
}
