/** A count as text; "99+" from 100 on. */
export const capped = (count = 0) => count > 99 ? '99+' : String(count)
