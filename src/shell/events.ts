import { onScopeDispose } from 'vue'

type Listener = (payload: never) => void

const listeners = new Map<string, Set<Listener>>()

/** App-wide events: one payload each, heard on every open page. */
export const events = {
  on<T = unknown>(name: string, listener: (payload: T) => void): void {
    const all = listeners.get(name) ?? new Set()
    listeners.set(name, all.add(listener as Listener))
  },

  /** Without a listener, all listeners of the event are removed. */
  off<T = unknown>(name: string, listener?: (payload: T) => void): void {
    if (listener) listeners.get(name)?.delete(listener as Listener)
    else listeners.delete(name)
  },

  emit(name: string, payload?: unknown): void {
    for (const listener of [...listeners.get(name) ?? []]) listener(payload as never)
  },
}

/** Listens as long as the calling component lives. */
export const useEvent = <T = unknown>(name: string, listener: (payload: T) => void) => {
  events.on(name, listener)
  onScopeDispose(() => events.off(name, listener))
}
