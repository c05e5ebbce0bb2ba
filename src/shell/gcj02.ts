import type { Coordinates } from './phone'

const { PI, sin, cos, sqrt, abs } = Math
const axis = 6_378_245
const eccentricity = 0.006693421622965943

/** Sum of sine waves, each with its height and wavelength. */
const waves = (x: number, ...rows: [height: number, length: number][]) =>
  rows.reduce((sum, [height, length]) => sum + height * sin(x * PI / length) * 2 / 3, 0)

/** Offset between GPS coordinates and those of Chinese maps, in metres. The formula is a published approximation. */
const shift = (x: number, y: number) => ({
  north: -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * sqrt(abs(x))
    + waves(x, [20, 1 / 6], [20, 1 / 2]) + waves(y, [20, 1], [40, 3], [160, 12], [320, 30]),
  east: 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x))
    + waves(x, [20, 1 / 6], [20, 1 / 2], [20, 1], [40, 3], [150, 12], [300, 30]),
})

/** Converts GPS coordinates to those of Chinese maps, which lie some hundred metres off. */
export const toGcj02 = ({ latitude, longitude }: Coordinates): Coordinates => {
  const isAbroad = longitude < 72.004 || longitude > 137.8347 || latitude < 0.8293 || latitude > 55.8271
  if (isAbroad) return { latitude, longitude }
  const { north, east } = shift(longitude - 105, latitude - 35)
  const angle = latitude / 180 * PI
  const magic = 1 - eccentricity * sin(angle) ** 2
  return {
    latitude: latitude + north * 180 / (axis * (1 - eccentricity) / (magic * sqrt(magic)) * PI),
    longitude: longitude + east * 180 / (axis / sqrt(magic) * cos(angle) * PI),
  }
}
