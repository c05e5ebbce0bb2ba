import { heightOf } from './pictures'

/** Position and size of a picture, in rpx on a page 750 wide. */
export interface Box { left: number, top: number, width: number, height: number }

interface Size { width?: number | string, height?: number | string }
type Arrange = (pictures: Size[]) => Box[]

const third = 670 / 3

/** Rows of equally wide boxes; the first picture of a row determines the row's height. */
const rows = (count: number, width: number, ratioWidth: number, gap: number): Arrange => (pictures) => {
  let top = 0
  return pictures.map((_, index) => {
    const first = index - index % count
    const height = heightOf(pictures[first]!, ratioWidth)
    if (index === first) top += gap
    const box = { left: 20 + index % count * (width + 20), top, width, height }
    if (index % count === count - 1) top += height
    return box
  })
}

/** Pictures below each other, each with `margin` around it. */
const stack = (margin: number): Arrange => (pictures) => {
  let top = 0
  return pictures.map((picture) => {
    const width = 750 - 2 * margin
    const height = heightOf(picture, width)
    const box = { left: margin, top: top + margin, width, height }
    top += margin + height
    return box
  })
}

/** Layout with fixed boxes. Boxes without a picture are left out. */
const fixed = (...places: [left: number, top: number, width: number, height: number][]): Arrange => (pictures) =>
  places.slice(0, pictures.length).map(([left, top, width, height]) => ({ left, top, width, height }))

/** Two boxes in a row: a small and a large one, in the next row a large and a small one. */
const mixed: Arrange = (pictures) => {
  let left = 0
  let top = 20
  return pictures.map((_, index) => {
    const width = index === 0 || index === 3 ? 230 : 460
    if (left + 20 + width > 750) {
      left = 0
      top += 250
    }
    left += 20 + width
    return { left: left - width, top, width, height: 230 }
  })
}

/** One large picture beside a column of small ones. */
const beside: Arrange = (pictures) => {
  const step = Math.max(172.5, 192.5 / Math.max(1, pictures.length - 2))
  return pictures.map((_, index) => index
    ? { left: 385, top: (index - 1) * step, width: 345, height: 172.5 }
    : { left: 20, top: 0, width: 345, height: 365 })
}

const left = 40 + third
const arrangements: Arrange[] = [
  stack(0),
  stack(20),
  rows(2, 345, 345, 0),
  rows(3, third, 230, 20),
  beside,
  mixed,
  fixed([20, 20, 345, 172.5], [20, 212.5, 345, 345], [385, 20, 345, 345], [385, 385, 345, 172.5]),
  fixed([20, 20, third, third], [left, 20, third, third], [20, left, third, third], [left, left, third, third], [60 + 2 * third, 20, third, 20 + 2 * third]),
]

/** Positions and total height of the pictures in a block. `style` is the number of the layout, from 0 to 7. */
export const arrange = (style: number | string | undefined, pictures: Size[]): { boxes: Box[], height: number } => {
  const boxes = arrangements[Number(style)]?.(pictures) ?? []
  const end = Math.max(0, ...boxes.map(({ top, height }) => top + height))
  return { boxes, height: Number(style) === 1 && boxes.length ? end + 20 : end }
}
