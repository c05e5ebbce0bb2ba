/** Excludes server responses, because `ifGranted` ignores errors, and server errors have to be shown. */
type Phones<T> = T extends { state: number, msg: string } ? never : T

/** Awaits something that the phone or the user may refuse, such as a picture, a location or a scan; undefined after a refusal. */
export const ifGranted = <T>(call: Promise<Phones<T>> | undefined): Promise<T | undefined> =>
  Promise.resolve(call as Promise<T> | undefined).catch(() => undefined)
