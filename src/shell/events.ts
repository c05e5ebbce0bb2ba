import { onScopeDispose } from 'vue'

/**
 * Names and payloads of the app-wide events. The module that emits an event declares it:
 *
 *     declare module '@/shell/events' {
 *       interface AppEvents { orderChanged: string }
 *     }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppEvents {}

type Name = keyof AppEvents
type Listener<Event extends Name> = (payload: AppEvents[Event]) => void
/** Events that can be emitted without a payload. */
export type Change = { [name in Name]: undefined extends AppEvents[name] ? name : never }[Name]

/** Makes the payload argument optional where it may be undefined. */
type Payload<Event extends Name> = undefined extends AppEvents[Event] ? [payload?: AppEvents[Event]] : [payload: AppEvents[Event]]

const listeners = new Map<string, Set<Listener<never>>>()

/** App-wide events, each with one payload. Components on all open pages can listen. */
export const events = {
  on<Event extends Name>(name: Event, listener: Listener<Event>): void {
    const all = listeners.get(name) ?? new Set()
    listeners.set(name, all.add(listener))
  },

  off<Event extends Name>(name: Event, listener: Listener<Event>): void {
    listeners.get(name)?.delete(listener)
  },

  emit<Event extends Name>(name: Event, ...[payload]: Payload<Event>): void {
    for (const listener of [...listeners.get(name) ?? []]) listener(payload as never)
  },
}

/** Listens to an event until the calling component is removed. */
export const useEvent = <Event extends Name>(name: Event, listener: Listener<Event>) => {
  events.on(name, listener)
  onScopeDispose(() => events.off(name, listener))
}
