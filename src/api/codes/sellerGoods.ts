import type { Code } from './code'

/** Result of the mall's review of goods. */
export const AuditState = { Pending: 2, Refused: 4 } as const
export type AuditState = Code<typeof AuditState>

/** Origin of a store's goods. `FixedName`: a supplier's goods whose name can't be changed. */
export const GoodsSource = { Own: 0, Supplier: 1, FixedName: 3 } as const
export type GoodsSource = Code<typeof GoodsSource>

/** Position of a text template: above or below the goods' details. */
export const TemplatePosition = { Top: 1, Bottom: 2 } as const
export type TemplatePosition = Code<typeof TemplatePosition>
