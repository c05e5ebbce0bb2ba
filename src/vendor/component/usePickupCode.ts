import { isPointClosed, pickupOrder } from '@/api/pickup'
import { useBusy } from '@/composables/useBusy'
import { ifGranted, openPage, phone, useMove } from '@/shell'
import { tellSeller } from './askSeller'

/** Finds an order by the code that its buyer shows, typed or scanned, and opens it. */
export const usePickupCode = (onClosedPoint?: () => void) => {
  const { run } = useBusy()
  const move = useMove()

  const lookUp = async (pickupCode: string) => {
    const answer = await run(() => pickupOrder({ pickupCode }))
    if (answer?.state === 200) move(() => openPage('/vendor/order/detail', { orderSn: answer.data.orderSn }))
    else if (answer && isPointClosed(answer) && onClosedPoint) onClosedPoint()
    else if (answer) move(() => tellSeller(answer.msg))
  }
  /** Scans the buyer's voucher, which shows its code both as a QR code and as a barcode. */
  const scan = async () => {
    const text = await ifGranted(phone.scanner?.scan(['qrCode', 'barCode']))
    if (text) await lookUp(text)
  }
  return { lookUp, scan }
}
