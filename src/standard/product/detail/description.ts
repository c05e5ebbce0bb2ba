import { quillEscapeToHtml } from '@/utils/common'

const hiddenGround = /<p style="display:none;" data-background="([^]*?)">/
const wrap = '.ssd-module-wrap{'

/** A description as sellers' tools write it: without the gaps between its pictures, and the ground that it hides in a paragraph. */
export const readDescription = (text: string | undefined) => {
  const html = quillEscapeToHtml(text)
    .replace(/\n( {8}\n)?/g, '')
    .replace('background-repeat:no-repeat;', '')
    .replace(wrap, `.ssd-module-wrap .ssd-module{margin-top:-1px}${wrap}line-height:0;`)
  return { html, goodsDetailsBg: hiddenGround.exec(html)?.[1] }
}
