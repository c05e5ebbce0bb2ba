export type EntryId = number | string
/** An entry to choose from. The fields with its id and its text have different names in each list: see `sel_key` and `sel_name` of `SelectModal`. */
export type SelectEntry = object

/** Reads the field with this name from an entry. */
export const field = <T>(name: string) => (entry: SelectEntry) => (entry as Record<string, T>)[name]!
export const childrenOf = (entry: SelectEntry) => (entry as { children?: SelectEntry[] }).children ?? []

/** Selection in a list with two levels. `ids`: entries that are selected as a whole. `childIds`: selected children of all other entries. */
export interface Choice { ids: EntryId[], childIds: EntryId[] }

export const toggled = <Id>(ids: Id[], id: Id, isMultiple = true): Id[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...isMultiple ? ids : [], id]

/** Selects or deselects a whole entry, and removes its children from `childIds`. */
export const tapParent = ({ ids, childIds }: Choice, id: EntryId, children: EntryId[], isMultiple = true): Choice =>
  ({ ids: toggled(ids, id, isMultiple), childIds: childIds.filter((other) => !children.includes(other)) })

/** Toggles a child. If all children of a parent are chosen, only the parent's id is stored; otherwise the ids of the chosen children. */
export const tapChild = ({ ids, childIds }: Choice, id: EntryId, parent: EntryId, children: EntryId[], isMultiple = true): Choice => {
  const isWhole = ids.includes(parent)
  const rest = ids.filter((other) => other !== parent)
  const next = isWhole
    ? [...childIds, ...children.filter((other) => other !== id)]
    : toggled(childIds, id, isMultiple)
  return children.every((other) => next.includes(other))
    ? { ids: [...rest, parent], childIds: next.filter((other) => !children.includes(other)) }
    : { ids: rest, childIds: next }
}

/** Converts a selection to the fields of a form row: `value` contains the chosen ids, `showValue` the chosen names. */
export const joined = (entries: SelectEntry[], { ids, childIds }: Choice, idOf: (entry: SelectEntry) => EntryId, nameOf: (entry: SelectEntry) => string) => {
  const chosen = entries.flatMap((entry) => [
    ...ids.includes(idOf(entry)) ? [entry] : [],
    ...childrenOf(entry).filter((child) => childIds.includes(idOf(child))),
  ])
  return { value: chosen.map(idOf).join(), showValue: chosen.map(nameOf).join() }
}
