/** A step of an order, or of an after-sale. */
export interface Step {
  text: string
  time?: string
  isReached: boolean
  /** Marks the way to it. */
  isLit: boolean
}
