import type { DecoPage } from '@/api/system'
import { rpx, windowInfo } from '@/shell'
import type { DecoLink } from './decoLink'
import { tidy } from './tidy'

/** A part of a decorated page. Each type has fields of its own, which its component names. */
export interface DecoBlock {
  type: string
  /** 1 shows it. */
  is_show?: number | string
  /** In units of a screen 375 wide; missing is the type's own. */
  top_margin?: number | string
  bottom_margin?: number | string
  /** Behind the block. */
  color?: string
  data?: unknown
  id?: unknown
}

/** A picture that lies over the page when it opens; its lengths are in rpx. */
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

/** The blocks of a page; null when nothing is decorated. Throws when the text is broken. */
export const readBlocks = (page: DecoPage | undefined): DecoBlock[] | null => {
  const blocks = readList<DecoBlock>(page?.data)
  return blocks.length ? blocks : null
}

/** The pictures to open with, and the size of the first, in the names that the renderer takes. Throws when the text is broken. */
export const readOpenScreen = (page: DecoPage | undefined) => {
  const home_page_img = readList<DecoOpenImage>(page?.showTip)
  const [first] = home_page_img
  if (!first) return { home_page_img }
  const { windowWidth, windowHeight } = windowInfo()
  return { home_page_img, width: first.width || 0.75 * windowWidth * 1.8, height: first.height || 0.56 * windowHeight * 1.8 }
}

/** Whether the mall's categories stand above the page. */
export const beginsWithCategories = (blocks: DecoBlock[]) => blocks[0]?.type === 'top_cat_nav'

/** What a list of a block holds: nothing when it is missing or broken. */
export const rowsOf = <Row>(list: unknown): Row[] => Array.isArray(list) ? list.filter(isRecord) as Row[] : []

/** A margin as it is drawn, in rpx; a missing one is the type's usual. */
export const marginOf = (margin: number | string | undefined, usual: number) => margin == null || margin === '' ? usual : 2 * Number(margin)

/** The style of a block's box: its background, and the space inside it. */
export const boxOf = ({ top_margin, bottom_margin, color }: DecoBlock, usualTop: number, usualBottom: number) => ({
  paddingTop: rpx(marginOf(top_margin, usualTop)),
  paddingBottom: rpx(marginOf(bottom_margin, usualBottom)),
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
