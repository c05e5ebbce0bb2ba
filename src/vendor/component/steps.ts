/** A step of an order, or of an after-sale. */
export interface Step {
  text: string
  time?: string
  isReached: boolean
  /** Highlights the line that leads to this step. */
  isLit: boolean
}
