import { getCurrentScope, onScopeDispose } from 'vue'
import type { RoomMoments } from './room'

type Listener = (value: never) => void

/** Passes a live room's events (`RoomMoments`) to its components. */
export const createMoments = () => {
  const listeners = new Map<keyof RoomMoments, Set<Listener>>()

  return {
    /** Listens until the calling component is unmounted. */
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
