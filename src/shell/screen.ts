let last = Promise.resolve()

const keep = async (isOn: boolean) => {
  const { KeepAwake } = await import('@capacitor-community/keep-awake')
  await (isOn ? KeepAwake.keepAwake() : KeepAwake.allowSleep())
}

/**
 * Keeps the phone's screen on, or lets it turn off again. Errors are ignored.
 * An iPhone locks itself after half a minute, which interrupts uploads and the conversion of videos.
 */
export const keepScreenOn = (isOn: boolean) => void (last = last.then(() => keep(isOn)).catch(() => {}))
