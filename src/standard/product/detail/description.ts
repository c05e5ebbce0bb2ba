import { quillEscapeToHtml } from '@/utils/common'

const hiddenGround = /<p style="display:none;" data-background="([^]*?)">/
const wrap = '.ssd-module-wrap{'

/** Prepares a goods description that was made with a design tool. Removes the gaps between the pictures, and reads the background from a hidden paragraph. */
export const readDescription = (text: string | undefined) => {
  const html = quillEscapeToHtml(text)
    .replace(/\n( {8}\n)?/g, '')
    .replace('background-repeat:no-repeat;', '')
    .replace(wrap, `.ssd-module-wrap .ssd-module{margin-top:-1px}${wrap}line-height:0;`)
  return { html, goodsDetailsBg: hiddenGround.exec(html)?.[1] }
}
