export interface Acceleration { x: number, y: number, z: number }

/** iOS asks the user before it tells how the phone moves, and only after a tap. */
type Asking = { requestPermission?: () => Promise<'granted' | 'denied'> }

/** Tells in m/s² how the phone moves, until the answered function is called; rejects when it may not. */
export const watchMotion = async (listener: (reading: Acceleration) => void): Promise<() => void> => {
  const answer = await (globalThis.DeviceMotionEvent as Asking | undefined)?.requestPermission?.()
  if (answer === 'denied') throw new Error('The user keeps the phone\'s movements to himself')
  const tell = ({ accelerationIncludingGravity: reading }: DeviceMotionEvent) => {
    if (reading) listener({ x: reading.x ?? 0, y: reading.y ?? 0, z: reading.z ?? 0 })
  }
  addEventListener('devicemotion', tell)
  return () => removeEventListener('devicemotion', tell)
}

/** The user has asked the system for less movement on the screen. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches
