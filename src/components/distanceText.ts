/** How far a same-city store is, from metres. */
export const distanceText = (distance?: number | string) => {
  const metres = Number(distance) || 0
  return metres > 1000 ? `${(metres / 1000).toFixed(1)}km` : `${Math.round(metres)}m`
}
