/** The type of a set of codes: `export type OrderState = Code<typeof OrderState>`. */
export type Code<Set> = Set[keyof Set]

export const isAmong = <One extends number>(code: One | undefined, ...codes: NoInfer<One>[]) => code !== undefined && codes.includes(code)
