import type { AskedOfBuyer, CatalogueSpec, SkuRow, SpecValueItem } from '@/api/sellerGoods'
import type { Id } from '@/api/goods'
import { storage, type StoredKey } from '@/shell'
import { readJson } from '@/utils/attempt'

/** A spec of the goods, with its chosen values in the order of choosing. */
export interface SpecChoice extends CatalogueSpec {
  selectIds: Id[]
  selectValue: SpecValueItem[]
  /** Whether the values have their own pictures; true for at most one spec. */
  setImg: boolean
}
/** Specs of the goods, and a row for each combination of their values. */
export interface SpecDraft { specList: SpecChoice[], specIdsList: Id[], productList: SkuRow[] }

/** A field that buyers of virtual goods fill in. `key` identifies it within the list. */
export interface ReserveField extends AskedOfBuyer { key: number, isRequired: boolean }

/** Draft that the pages of the goods editor share through the phone's storage, as JSON. */
const draft = <T>(key: StoredKey) => {
  let taken: string | undefined
  const text = () => storage.get<string>(key)
  return {
    read: () => readJson<T>(text()),
    write: (value: T) => storage.set(key, JSON.stringify(value)),
    /** Returns the draft if it has changed since the last call. */
    takeNew: () => {
      const now = text()
      if (!now || now === taken) return undefined
      taken = now
      return readJson<T>(now)
    },
    remove: () => {
      taken = undefined
      storage.remove(key)
    },
  }
}

export const specDraft = draft<SpecDraft>('product_spec_info')
export const reserveDraft = draft<ReserveField[]>('product_reserve_info')

/** Draft of the description, kept in memory: pictures can make it too large for the phone's storage. */
let details: string | undefined
export const detailsDraft = {
  read: () => details,
  write: (text: string) => void (details = text),
  remove: () => void (details = undefined),
}
