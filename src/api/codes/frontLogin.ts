import type { Code } from './code'

/** Switch between the roles of an account. */
export const RoleChange = { ToSeller: 1, ToMember: 2 } as const
export type RoleChange = Code<typeof RoleChange>
