const pause = 300
const reach = 30

/** When pages came up, by their scrollers. */
const arrivals = new WeakMap<Element, number>()
export const noteArrival = (scroller: Element) => void arrivals.set(scroller, performance.now())

let last = { time: -pause, x: 0, y: 0, layer: null as Element | null }

/**
 * The second half of a double tap is meant for what the first one has closed or covered: what came to light
 * under the finger, or popped up there, must not take it.
 */
export const ignoreStrayTaps = () => addEventListener('click', (event) => {
  if (!event.isTrusted || !event.detail) return
  const { timeStamp: time, clientX: x, clientY: y } = event
  const layer = (event.target as Element).closest('.layers > *, .veil')
  const page = (event.target as Element).closest('.scroller')
  const isCovered = time - last.time < pause && layer !== last.layer
  // Where a page took its time to open, the second tap comes later, and still isn't meant for it.
  const isNew = Boolean(page) && time - (arrivals.get(page!) ?? -pause) < pause
  const isStray = (isCovered || isNew) && Math.hypot(x - last.x, y - last.y) < reach
  last = { time, x, y, layer: isStray ? last.layer : layer }
  if (!isStray) return
  event.preventDefault()
  event.stopPropagation()
}, true)
