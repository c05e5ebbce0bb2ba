/** The app declares its storage keys by extending this interface. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
interface Stored {}
export type StoredKey = Stored extends { key: infer Key extends string } ? Key : string

/** Key-value storage on the phone. Values keep their type, and a missing key returns undefined. */
export const storage = {
  get<T = unknown>(key: StoredKey): T | undefined {
    const text = localStorage.getItem(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },

  set(key: StoredKey, value: unknown): void {
    if (value === undefined) localStorage.removeItem(key)
    else localStorage.setItem(key, JSON.stringify(value))
  },

  remove(key: StoredKey): void {
    localStorage.removeItem(key)
  },

  clear(): void {
    localStorage.clear()
  },
}
