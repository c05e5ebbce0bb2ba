import { onScopeDispose, ref } from 'vue'
import { sellerMapTrack } from '@/api/sellerOrder'
import { useAnswer } from '@/composables/useAnswer'

const interval = 60_000

/** Where a rider is, once a minute until he can't be followed any more: then `onLost` is told. */
export const useRider = (orderSn: string, onLost: () => void) => {
  const hiddenMap = ref(false)
  let loadMapInterval: ReturnType<typeof setInterval> | undefined

  const stop = () => {
    clearInterval(loadMapInterval)
    loadMapInterval = undefined
  }
  onScopeDispose(stop)

  // It is read again soon anyway. What was last heard of him stays on the card.
  const { data: rider_info, load } = useAnswer(() => sellerMapTrack(orderSn), {
    isExtra: true,
    onRefused() {
      hiddenMap.value = true
      if (!loadMapInterval) return
      stop()
      onLost()
    },
  })
  const start = () => {
    loadMapInterval = setInterval(load, interval)
    void load()
  }
  return { rider_info, hiddenMap, start, stop }
}
