/** The app declares its storage keys by extending this interface. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
interface Stored {}
export type StoredKey = Stored extends { key: infer Key extends string } ? Key : string

/** Values that didn't fit into the phone's storage, as JSON. They last until the app is closed. */
const unstored = new Map<string, string>()

/** Key-value storage on the phone. Values keep their type, and a missing key returns undefined. */
export const storage = {
  get<T = unknown>(key: StoredKey): T | undefined {
    const text = unstored.get(key) ?? localStorage.getItem(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },

  /** Also works while the phone's storage is full: the value then lasts until the app is closed. */
  set(key: StoredKey, value: unknown): void {
    try {
      storage.save(key, value)
    } catch {
      unstored.set(key, JSON.stringify(value))
    }
  },

  /** Like `set`, but throws if the phone's storage is full. */
  save(key: StoredKey, value: unknown): void {
    if (value === undefined) return storage.remove(key)
    localStorage.setItem(key, JSON.stringify(value))
    unstored.delete(key)
  },

  remove(key: StoredKey): void {
    unstored.delete(key)
    localStorage.removeItem(key)
  },

  clear(): void {
    unstored.clear()
    localStorage.clear()
  },
}
