import { watch, type Ref } from 'vue'
import { events, onShow, useEvent, useOpenPage } from '@/shell'
import type { DeliveryMapContent } from './riderMapContent'

/** What the map draws; unless it is `interactive` it stays still and is tapped as a whole. */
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
  /** Of the map's window, which announces itself by the event "ready". */
  id: string
  payload: Readonly<Ref<DeliveryMapPayload>>
  refresh?: () => void
  tap?: () => void
}

/** The page's end of the talk with a `DeliveryMap`. Every open page hears it: the one that shows takes part. */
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
