import type { Code } from './code'

export const DrawType = { Grid: 1, Wheel: 2, ScratchCard: 3, Shake: 4, FlipCards: 5 } as const
export type DrawType = Code<typeof DrawType>
