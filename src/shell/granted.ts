/** The mall's answers are never passed over like that: their pages tell what couldn't be read. */
type Phones<T> = T extends { state: number, msg: string } ? never : T

/** What the phone or its user may refuse, such as a picture, a place or a scan: undefined then. */
export const ifGranted = <T>(call: Promise<Phones<T>> | undefined): Promise<T | undefined> =>
  Promise.resolve(call as Promise<T> | undefined).catch(() => undefined)
