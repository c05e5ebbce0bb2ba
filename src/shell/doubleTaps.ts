const pause = 300
const reach = 30

let last = { time: -pause, x: 0, y: 0, layer: null as Element | null }

/**
 * The second half of a double tap is meant for what the first one has closed or covered: what came to light
 * under the finger, or popped up there, must not take it.
 */
export const ignoreStrayTaps = () => addEventListener('click', (event) => {
  if (!event.isTrusted || !event.detail) return
  const { timeStamp: time, clientX: x, clientY: y } = event
  const layer = (event.target as Element).closest('.layers > *, .veil')
  const isDouble = time - last.time < pause && Math.hypot(x - last.x, y - last.y) < reach
  const isStray = isDouble && layer !== last.layer
  last = { time, x, y, layer: isStray ? last.layer : layer }
  if (!isStray) return
  event.preventDefault()
  event.stopPropagation()
}, true)
