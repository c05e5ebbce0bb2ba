import { quillEscapeToHtml } from '@/utils/common'

const hiddenGround = /<p style="display:none;" data-background="([^]*?)">/
const wrap = '.ssd-module-wrap{'

/** Reads a description made with a design tool: closes the gaps between its pictures, and finds the background hidden in a paragraph. */
export const readDescription = (text: string | undefined) => {
  const html = quillEscapeToHtml(text)
    .replace(/\n( {8}\n)?/g, '')
    .replace('background-repeat:no-repeat;', '')
    .replace(wrap, `.ssd-module-wrap .ssd-module{margin-top:-1px}${wrap}line-height:0;`)
  return { html, goodsDetailsBg: hiddenGround.exec(html)?.[1] }
}
