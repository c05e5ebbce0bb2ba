import { getCurrentScope, onScopeDispose } from 'vue'
import type { RoomMoments } from './room'

type Listener = (value: never) => void

/** Tells the parts of a live room what happens to it. */
export const createMoments = () => {
  const listeners = new Map<keyof RoomMoments, Set<Listener>>()

  return {
    /** Ends with the calling component. */
    on<Name extends keyof RoomMoments>(moment: Name, listener: (value: RoomMoments[Name]) => void) {
      const all = listeners.get(moment) ?? new Set()
      listeners.set(moment, all.add(listener))
      if (getCurrentScope()) onScopeDispose(() => all.delete(listener))
    },
    tell<Name extends keyof RoomMoments>(moment: Name, ...[value]: RoomMoments[Name] extends void ? [] : [RoomMoments[Name]]) {
      for (const listener of [...listeners.get(moment) ?? []]) listener(value as never)
    },
  }
}
export type Moments = ReturnType<typeof createMoments>
