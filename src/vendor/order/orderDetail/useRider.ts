import { onScopeDispose, ref, shallowRef } from 'vue'
import { sellerMapTrack, type SellerRiderTrack } from '@/api/sellerOrder'

const interval = 60_000

/** Where a rider is, once a minute until he can't be followed any more: then `onLost` is told. */
export const useRider = (orderSn: string, onLost: () => void) => {
  const rider_info = shallowRef<SellerRiderTrack>({})
  const hiddenMap = ref(false)
  let loadMapInterval: ReturnType<typeof setInterval> | undefined

  const stop = () => {
    clearInterval(loadMapInterval)
    loadMapInterval = undefined
  }
  onScopeDispose(stop)

  const read = async () => {
    const answer = await sellerMapTrack(orderSn).catch(() => undefined)
    if (!answer) return
    if (answer.state === 200) return void (rider_info.value = answer.data ?? {})
    hiddenMap.value = true
    if (!loadMapInterval) return
    stop()
    onLost()
  }
  const start = () => {
    loadMapInterval = setInterval(read, interval)
    void read()
  }
  return { rider_info, hiddenMap, start, stop }
}
