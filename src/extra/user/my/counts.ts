/** A count beside a name: from 100 on "99+". */
export const capped = (count: number | string | undefined) => Number(count) > 99 ? '99+' : String(count || 0)
