let last = Promise.resolve()

const keep = async (isOn: boolean) => {
  const { KeepAwake } = await import('@capacitor-community/keep-awake')
  await (isOn ? KeepAwake.keepAwake() : KeepAwake.allowSleep())
}

const reasons = new Set<string>()

/**
 * Keeps the phone's screen on for this reason, or no longer. The screen may turn off once no reason is left. Errors are ignored.
 * An iPhone locks itself after half a minute, which interrupts uploads and the conversion of videos.
 */
export const keepScreenOn = (reason: 'album' | 'conversion' | 'upload' | 'live', isOn: boolean) => {
  if (isOn) reasons.add(reason)
  else reasons.delete(reason)
  last = last.then(() => keep(reasons.size > 0)).catch(() => {})
}
