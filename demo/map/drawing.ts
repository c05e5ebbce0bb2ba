import { png, type Colour } from '../png'
import type { Place } from '../rules/places'

/** Position of a place on the world map, a square of 256 × 2^zoom pixels. */
const worldPoint = ({ longitude, latitude }: Place, zoom: number) => {
  const size = 256 * 2 ** zoom
  const sine = Math.sin(latitude * Math.PI / 180)
  return { x: (longitude / 360 + 0.5) * size, y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * size }
}

/** Distance to the nearest of several parallel lines with `space` pixels between them. */
const toLine = (value: number, space: number) => Math.abs(value - Math.round(value / space) * space)

const street: Colour = [255, 255, 255]
const road: Colour = [250, 232, 190]
const land: Colour = [241, 243, 238]
const park: Colour = [214, 234, 205]
const water: Colour = [186, 216, 236]

/** Colour of a pixel in an invented town with slanted blocks. Each zoom level keeps the streets of the level before. */
const groundAt = (x: number, y: number, zoom: number): Colour => {
  const east = x * 0.97 + y * 0.24
  const south = y * 0.97 - x * 0.24
  if (Math.min(toLine(east, 256), toLine(south, 256)) < 3) return road
  const scale = 2 ** (15 - zoom)
  if (toLine(south * scale + 300 * Math.sin(east * scale / 900), 6000) < 110) return water
  if (Math.min(toLine(east, 64), toLine(south, 64)) < 1.5) return street
  const block = Math.floor(east * scale / 256) * 7 + Math.floor(south * scale / 256) * 13
  return block % 11 === 0 ? park : land
}

export const tile = (zoom: number, column: number, row: number) =>
  png(256, 256, (x, y) => groundAt(column * 256 + x, row * 256 + y, zoom))

/** Map picture with a pin at its centre. */
export const mapPicture = (centre: Place, zoom: number, width: number, height: number) => {
  const { x: left, y: top } = worldPoint(centre, zoom)
  return png(width, height, (x, y) => {
    const east = x - width / 2
    const up = height / 2 - y
    const toHead = Math.hypot(east, up - 22)
    if (toHead < 4) return [255, 255, 255]
    if (toHead < 12 || up > 0 && up < 16 && Math.abs(east) < up * 0.6) return [226, 60, 50]
    return groundAt(left + east, top - up, zoom)
  })
}
