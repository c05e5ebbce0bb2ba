export type EntryId = number | string
/** Something to choose. Which of its fields are its id and its name, the modal is told. */
export type SelectEntry = object

/** What an entry has in a field of this name. */
export const field = <T>(name: string) => (entry: SelectEntry) => (entry as Record<string, T>)[name]!
export const childrenOf = (entry: SelectEntry) => (entry as { children?: SelectEntry[] }).children ?? []

/** What is chosen: entries as a whole, and children of those that aren't. */
export interface Choice { ids: EntryId[], childIds: EntryId[] }

export const toggled = <Id>(ids: Id[], id: Id, isMultiple = true): Id[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...isMultiple ? ids : [], id]

/** An entry that is tapped counts for all its children. */
export const tapParent = ({ ids, childIds }: Choice, id: EntryId, children: EntryId[], isMultiple = true): Choice =>
  ({ ids: toggled(ids, id, isMultiple), childIds: childIds.filter((other) => !children.includes(other)) })

/** A child's tap breaks up a whole entry; once all its children are chosen it is whole again. */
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

/** What a row keeps of a choice: ids and names, in the order of the entries. */
export const joined = (entries: SelectEntry[], { ids, childIds }: Choice, idOf: (entry: SelectEntry) => EntryId, nameOf: (entry: SelectEntry) => string) => {
  const chosen = entries.flatMap((entry) => [
    ...ids.includes(idOf(entry)) ? [entry] : [],
    ...childrenOf(entry).filter((child) => childIds.includes(idOf(child))),
  ])
  return { value: chosen.map(idOf).join(), showValue: chosen.map(nameOf).join() }
}
