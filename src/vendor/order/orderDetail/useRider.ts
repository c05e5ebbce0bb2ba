import { onScopeDispose, ref } from 'vue'
import { sellerMapTrack, type SellerRiderTrack } from '@/api/sellerOrder'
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

  const { data: rider_info, load } = useAnswer<SellerRiderTrack | undefined>(() => sellerMapTrack(orderSn), {
    onRefused(): SellerRiderTrack {
      hiddenMap.value = true
      if (loadMapInterval) {
        stop()
        onLost()
      }
      // His name and his phone still stand on the card.
      return rider_info.value ?? {}
    },
  })
  const start = () => {
    loadMapInterval = setInterval(load, interval)
    void load()
  }
  return { rider_info, hiddenMap, start, stop }
}
