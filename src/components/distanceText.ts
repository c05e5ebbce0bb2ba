/** Distance of a same-city store as a text; `distance` is in metres. */
export const distanceText = (distance?: number | string) => {
  const metres = Number(distance) || 0
  return metres > 1000 ? `${(metres / 1000).toFixed(1)}km` : `${Math.round(metres)}m`
}
