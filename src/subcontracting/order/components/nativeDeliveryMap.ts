import { watch, type Ref } from 'vue'
import { events, onShow, useEvent, useOpenPage } from '@/shell'
import type { DeliveryMapContent } from './riderMapContent'

/** Content of the map. Unless `interactive`, the map can't be moved, and a tap anywhere sends the action "tap". */
export interface DeliveryMapPayload extends DeliveryMapContent { scale: number, interactive: boolean }
export interface DeliveryMapAction { type: 'tap' | 'refresh' }

declare module '@/shell/events' {
  interface AppEvents {
    [data: `delivery-map:${string}:data`]: DeliveryMapPayload
    [action: `delivery-map:${string}:action`]: DeliveryMapAction
    [ready: `delivery-map:${string}:ready`]: undefined
  }
}

interface DeliveryMapOptions {
  /** Id of the `DeliveryMap`, which sends the event "ready" once it is mounted. */
  id: string
  payload: Readonly<Ref<DeliveryMapPayload>>
  refresh?: () => void
  tap?: () => void
}

/** Connects a page to its `DeliveryMap`. All open pages receive the map's events; only the visible one reacts. */
export const nativeDeliveryMap = ({ id, payload, ...actions }: DeliveryMapOptions) => {
  const page = useOpenPage()
  const syncDeliveryMap = () => {
    if (page.isShown) events.emit(`delivery-map:${id}:data`, payload.value)
  }
  watch(payload, syncDeliveryMap)
  onShow(syncDeliveryMap)
  useEvent(`delivery-map:${id}:ready`, syncDeliveryMap)
  useEvent(`delivery-map:${id}:action`, ({ type }) => {
    if (page.isShown) actions[type]?.()
  })
}
