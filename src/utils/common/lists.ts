import type { Pagination } from '@/api/paged'

/** Whether a list goes on after the page just read. */
export const checkPaginationHasMore = ({ current, pageSize, total }: Pagination) =>
  current * pageSize < total

/** The rows that aren't in `old` yet. Rows with the same `key` count as equal. */
export const arrCom = <Row extends object>(old: Row[], rows: Row[], key: keyof Row): Row[] => {
  if (!old.length) return rows
  const known = new Set(old.map((row) => String(row[key])))
  return rows.filter((row) => !known.has(String(row[key])))
}

/** A deep copy of a plain record, with keys renamed or left out. */
export const diyClone = <T extends object>(record: T, renamed: Partial<Record<keyof T, string>> = {}, skipped: (keyof T)[] = []): T => {
  const entries = Object.entries(record)
    .filter(([key]) => !skipped.includes(key as keyof T))
    .map(([key, value]) => [renamed[key as keyof T] || key, value])
  return JSON.parse(JSON.stringify(Object.fromEntries(entries)))
}
