import { getCurrentScope, onScopeDispose } from 'vue'
import type { RoomMoments } from './room'

type Listener = (value: never) => void

/** Passes events to the components of a live room. `Events` maps the events' names to the types of their values. */
export const createListeners = <Events extends object>() => {
  const listeners = new Map<keyof Events, Set<Listener>>()

  return {
    /** Listens until the calling component is unmounted. */
    on<Name extends keyof Events>(event: Name, listener: (value: Events[Name]) => void) {
      const all = listeners.get(event) ?? new Set()
      listeners.set(event, all.add(listener))
      if (getCurrentScope()) onScopeDispose(() => all.delete(listener))
    },
    tell<Name extends keyof Events>(event: Name, ...[value]: Events[Name] extends void ? [] : [Events[Name]]) {
      for (const listener of [...listeners.get(event) ?? []]) listener(value as never)
    },
  }
}
export const createMoments = () => createListeners<RoomMoments>()
export type Moments = ReturnType<typeof createMoments>
