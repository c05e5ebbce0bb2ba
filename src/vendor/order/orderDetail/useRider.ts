import { onScopeDispose, ref } from 'vue'
import { sellerMapTrack } from '@/api/sellerOrder'
import { useAnswer } from '@/composables/useAnswer'

const interval = 60_000

/** Loads the rider's position once a minute. When the server no longer returns it, the updates stop and `onLost` runs. */
export const useRider = (orderSn: string, onLost: () => void) => {
  const hiddenMap = ref(false)
  let loadMapInterval: ReturnType<typeof setInterval> | undefined

  const stop = () => {
    clearInterval(loadMapInterval)
    loadMapInterval = undefined
  }
  onScopeDispose(stop)

  // A lost response shows no error, because the next update follows soon. The last known data stays on the card.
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
