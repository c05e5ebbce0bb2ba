import type { AskedOfBuyer, CatalogueSpec, SkuRow, SpecValueItem } from '@/api/sellerGoods'
import type { Id } from '@/api/goods'
import { storage, type StoredKey } from '@/shell'
import { readJson } from '@/utils/attempt'

/** A spec of the goods, with its chosen values in the order of choosing. */
export interface SpecChoice extends CatalogueSpec {
  selectIds: Id[]
  selectValue: SpecValueItem[]
  /** Its values have pictures of their own; one spec at most. */
  setImg: boolean
}
/** The specs of a goods and a row for each combination of their values. */
export interface SpecDraft { specList: SpecChoice[], specIdsList: Id[], productList: SkuRow[] }

/** What the buyer of a virtual goods is asked for. The key tells the fields of a list apart. */
export interface ReserveField extends AskedOfBuyer { key: number, isRequired: boolean }

/** Most pages of the goods editor hand their results over in the phone's storage, as JSON texts. */
const draft = <T>(key: StoredKey) => {
  let taken: string | undefined
  const text = () => storage.get<string>(key)
  return {
    read: () => readJson<T>(text()),
    write: (value: T) => storage.set(key, JSON.stringify(value)),
    /** What has been written since the last time, if anything. */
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

/** Pictures can make a description larger than the phone's storage. It only passes between two open pages. */
let details: string | undefined
export const detailsDraft = {
  read: () => details,
  write: (text: string) => void (details = text),
  remove: () => void (details = undefined),
}
