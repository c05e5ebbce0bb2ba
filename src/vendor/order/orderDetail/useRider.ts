import { onScopeDispose, ref } from 'vue'
import { sellerMapTrack } from '@/api/sellerOrder'
import { useAnswer } from '@/composables/useAnswer'

const interval = 60_000

/** Position of the order's rider. `onLost` runs when the server no longer returns it. */
export const useRider = (orderSn: string, onLost: () => void) => {
  const hiddenMap = ref(false)
  let timer: ReturnType<typeof setInterval> | undefined

  const stop = () => {
    clearInterval(timer)
    timer = undefined
  }
  onScopeDispose(stop)

  // A lost response shows no error, because the next update follows soon. The last known data stays on the card.
  const { data: rider_info, load, forget } = useAnswer(() => sellerMapTrack(orderSn), {
    isExtra: true,
    onRefused() {
      hiddenMap.value = true
      stop()
      onLost()
    },
  })

  /** Called with each load of the order. Loads the position now and once a minute while a rider is on the way, unless the server has refused it. */
  const follow = (isOnWay: boolean) => {
    if (!isOnWay) {
      stop()
      // The next rider may be another one.
      forget()
      hiddenMap.value = false
    } else if (!hiddenMap.value) {
      timer ??= setInterval(load, interval)
      void load()
    }
  }
  return { rider_info, hiddenMap, follow }
}
