export interface Acceleration { x: number, y: number, z: number }

/** iOS needs the user's permission for motion events, and asks for it only after a tap. */
type Asking = { requestPermission?: () => Promise<'granted' | 'denied'> }

/** Reports the phone's acceleration in m/s² until the returned function is called; rejects without permission. */
export const watchMotion = async (listener: (reading: Acceleration) => void): Promise<() => void> => {
  const answer = await (globalThis.DeviceMotionEvent as Asking | undefined)?.requestPermission?.()
  if (answer === 'denied') throw new Error('The user keeps the phone\'s movements to himself')
  const tell = ({ accelerationIncludingGravity: reading }: DeviceMotionEvent) => {
    if (reading) listener({ x: reading.x ?? 0, y: reading.y ?? 0, z: reading.z ?? 0 })
  }
  addEventListener('devicemotion', tell)
  return () => removeEventListener('devicemotion', tell)
}

/** Whether the user has turned on reduced motion in the system's settings. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches
