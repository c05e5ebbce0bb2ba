import { parseQuery } from '@/shell'
import { percentDecode } from '@/utils/base'

type Values = Record<string, string | undefined>

const firstOf = (values: Values, names: string[]) => names.map((name) => values[name]).find(Boolean) ?? ''

const find = (query: Values, names: string[]) => {
  const scene = parseQuery(percentDecode(query.scene, 2))
  const value = percentDecode(firstOf(query, names) || firstOf(scene, names), 2)
  return value.includes('=') ? firstOf(parseQuery(value), names) : value
}

/** The store whose promotion the user came from. Links and QR codes use several names for it. */
export const cameFrom = (query: Values) =>
  ({ storeId: find(query, ['storeId', 'vid', 'vId']), shopType: find(query, ['shopType', 'storeType']) })

/** Encodes the store as a single query value. */
export const sceneOf = ({ storeId, shopType }: ReturnType<typeof cameFrom>) =>
  encodeURIComponent([storeId && `storeId=${storeId}`, shopType && `shopType=${shopType}`].filter(Boolean).join('&'))
