import { crc32, deflateSync } from 'node:zlib'

export type Colour = [red: number, green: number, blue: number]

const chunk = (type: string, content: Buffer) => {
  const body = Buffer.concat([Buffer.from(type), content])
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(content.length)
  frame.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)])
}

/** Creates a PNG. `colourAt` returns the colour of each pixel. */
export const png = (width: number, height: number, colourAt: (x: number, y: number) => Colour) => {
  const rows = Buffer.alloc(height * (width * 3 + 1))
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) rows.set(colourAt(x, y), y * (width * 3 + 1) + 1 + x * 3)
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width)
  head.writeUInt32BE(height, 4)
  head.set([8, 2], 8)
  return Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), chunk('IHDR', head), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))])
}

/** Digits of 5 × 7 pixels, one byte per row. */
const digits = [
  '0e11131519110e', '040c040404040e', '0e11010204081f', '1f02040201110e', '02060a121f0202',
  '1f101e0101110e', '0608101e11110e', '1f010204080808', '0e11110e11110e', '0e11110f01020c',
].map((rows) => Buffer.from(rows, 'hex'))

/** Captcha picture of four digits, slightly distorted. */
export const drawDigits = (text: string) => png(120, 44, (x, y) => {
  const place = Math.floor(x / 30)
  const column = Math.floor((x % 30 - 5 + 2 * Math.sin(y / 6 + place)) / 4)
  const row = Math.floor((y - 8 + 3 * Math.sin(x / 11)) / 4)
  const isInk = column >= 0 && column < 5 && row >= 0 && row < 7 && digits[Number(text[place])][row] >> (4 - column) & 1
  if (isInk) return [60 + place * 30, 90, 170 - place * 25]
  return Math.abs(y - 22 - 14 * Math.sin(x / 17)) < 0.8 ? [170, 190, 210] : [240, 244, 248]
})
