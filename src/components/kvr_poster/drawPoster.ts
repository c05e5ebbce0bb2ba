import { canvasToFile, loadPicture } from '@/shell'
import { fitInto, wrapText } from './posterText'

export interface PosterInfo {
  name?: string
  /** Price with the currency sign. */
  price?: string
  marketPrice?: string
  image?: string
  brief?: string
  /** URL in the QR code. */
  url: string
  /** Path of the poster if it was drawn before. */
  posterCache?: string
}
export type PosterMode = 'goods' | 'tshou_promote'

const left = 27
const column = 360
const codeSize = 126
const textLeft = left + codeSize + 30
const textWidth = column - codeSize - 30
const dark = '#333333'

const setFont = (pen: CanvasRenderingContext2D, size: number) => {
  pen.font = `400 ${size}px PingFangSC-Regular, "Microsoft YaHei", Helvetica, "Droid Sans", Arial, sans-serif`
}

interface Text { text: string, size: number, color: string, x: number, y: number, width?: number, lines?: number }

/** Draws a text and returns the vertical position of its end. */
const drawText = (pen: CanvasRenderingContext2D, { text, size, color, x, y, width, lines = 1 }: Text) => {
  setFont(pen, size)
  pen.fillStyle = color
  if (!width) {
    pen.fillText(text, x, y)
    return y + size
  }
  const rows = wrapText(text, width, lines, (part) => pen.measureText(part).width)
  rows.forEach((row, index) => pen.fillText(row, x, y + index * (size + 6)))
  return y + rows.length * (size + 6)
}

const drawPicture = async (pen: CanvasRenderingContext2D, source: string, y: number) => {
  const picture = await loadPicture(source)
  const box = fitInto(column, picture.naturalWidth, picture.naturalHeight)
  pen.drawImage(picture, left + box.x, y + box.y, box.width, box.height)
}

const drawCode = async (pen: CanvasRenderingContext2D, url: string, y: number) => {
  const { toCanvas } = await import('qrcode')
  // Draws the code at twice its size, so that it can be scanned from a small picture, too.
  const code = await toCanvas(url, { width: codeSize * 2, margin: 2 })
  pen.drawImage(code, left, y, codeSize, codeSize)
}

const drawGoods = async (pen: CanvasRenderingContext2D, info: PosterInfo, priceColor: string) => {
  const { name = '', price = '', marketPrice, image, brief, url } = info
  pen.textBaseline = 'top'
  const nameEnd = drawText(pen, { text: name, size: 23, color: dark, x: left, y: 27, width: column, lines: 2 })
  pen.textBaseline = 'middle'
  const priceY = nameEnd + 34
  const priceEnd = drawText(pen, { text: price, size: 23, color: priceColor, x: left, y: priceY })
  if (marketPrice) {
    setFont(pen, 17)
    const x = left + 60 + pen.measureText(price).width
    drawText(pen, { text: marketPrice, size: 17, color: 'rgb(148, 148, 148)', x, y: priceY })
    pen.fillRect(x, priceY, pen.measureText(marketPrice).width, 1)
  }
  const pictureY = priceEnd + 13
  if (image) await drawPicture(pen, image, pictureY)
  const pictureEnd = pictureY + column
  await drawCode(pen, url, pictureEnd + 22)
  const briefEnd = brief && drawText(pen, { text: brief, size: 22, color: dark, x: textLeft, y: pictureEnd + 45, width: textWidth, lines: 2 })
  drawText(pen, { text: '长按/扫描二维码了解商品详情', size: 14, color: 'rgb(153, 153, 153)', x: textLeft, y: briefEnd ? briefEnd + 30 : pictureEnd + 85 })
}

const drawInvitation = async (pen: CanvasRenderingContext2D, { image, brief, url }: PosterInfo) => {
  if (image) await drawPicture(pen, image, 40)
  await drawCode(pen, url, 422)
  const end = brief ? drawText(pen, { text: brief, size: 19, color: dark, x: textLeft, y: 460, width: textWidth, lines: 10 }) : 40 + column
  drawText(pen, { text: '长按/扫描二维码了解详情', size: 14, color: 'rgb(153, 153, 153)', x: textLeft, y: end + 10 })
}

/** Draws a poster and returns the path of its picture. */
export const drawPoster = async (info: PosterInfo, mode: PosterMode, priceColor: string): Promise<string> => {
  const [width, height] = [414, mode === 'goods' ? 680 : 580]
  const sharpness = 2
  const canvas = Object.assign(document.createElement('canvas'), { width: width * sharpness, height: height * sharpness })
  const pen = canvas.getContext('2d')!
  pen.scale(sharpness, sharpness)
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, width, height)
  await (mode === 'goods' ? drawGoods(pen, info, priceColor) : drawInvitation(pen, info))
  return (await canvasToFile(canvas)).path
}
