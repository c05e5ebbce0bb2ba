import { addressList } from '@/api/address'
import { Calculation, DeliverMethod } from '@/api/business'
import type { MemberAddress } from '@/api/member'
import { addressesOfOrder, getPreferredAddress, isSameReceiver, lastAddressId } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { newIn } from '@/composables/useNewAddress'
import { openPage, storage } from '@/shell'
import { useLocation } from '@/store/location'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { areaOfAddress } from '@/utils/deliveryArea'
import { needsAddress } from './order'
import { isUnchanged } from './requests'
import type { OrderDesk } from './useOrder'

/** Preselects the order's delivery address, and lets the buyer choose another one. */
export const useAddress = ({ order, renew, confirmOrder }: OrderDesk) => {
  const location = useLocation()
  const { storeId } = order.route
  const isDelivery = () => order.o2o_methodType === DeliverMethod.SameCity

  /** Whether an address can be chosen. For a same-city store, its delivery methods must be known first. */
  const isStoreKnown = () => !storeId || Boolean(order.storeInfo)

  const calculate = () => confirmOrder(order.allData ? Calculation.Update : Calculation.Fresh)

  /** The address to begin with. For same-city delivery, only addresses to which the store delivers count. */
  const firstAddress = (book: MemberAddress[]) => {
    const rows = book.filter(({ deliver }) => !isDelivery() || deliver)
    const { receiverAddress, receiverMobile } = order.route
    if (!receiverAddress) return getPreferredAddress(rows, order.orderAddress?.addressId ?? lastAddressId(book), isDelivery() ? location.areaGetter.addressId : undefined)
    // The final payment of a deposit order doesn't change the order's address. If the address book doesn't tell which one it is, the buyer has to choose.
    const [found, ...others] = addressesOfOrder(book, `${receiverAddress},${receiverMobile}`)
    const own = order.orderAddress ?? (others.every((other) => isSameReceiver(other, found!)) ? found : undefined)
    return rows.find(({ addressId }) => addressId === own?.addressId)
  }
  /** Preselects an address and recalculates the order, unless the same order is already submitted. */
  const chooseAddress = () => {
    if (!book.value || !isStoreKnown()) return
    order.orderAddress = firstAddress(book.value.list)
    if (!(order.sent?.paySn && isUnchanged(order))) void calculate()
  }
  const { data: book, hasFailed, load } = useAnswer(addressList, { onData: chooseAddress, onRefused: () => msg(L('获取地址错误'), 'error') })
  const ofStore = storeId && String(storeId) || undefined
  const getAddressList = () => renew(load(ofStore))

  const { data: newest, load: readNewest } = useAnswer(addressList, { isExtra: true })
  /** Before submitting: whether the address on the page is still up to date. Also true when the addresses can't be loaded. */
  const isAsShown = async () => {
    const shown = order.orderAddress
    if (!shown || !needsAddress(order) || !await readNewest(ofStore)) return true
    const now = newest.value!.list.find(({ addressId }) => String(addressId) === String(shown.addressId))
    if (now && isSameReceiver(now, shown)) return true
    msg(L('收货地址已更新，请确认后再提交'))
    void getAddressList()
    return false
  }

  /** Whether the buyer has picked an address since the address book was opened. */
  let isPicked = false
  useChange(['addressChanged'], async () => {
    const before = book.value?.list
    await getAddressList()
    // On a slow network, the buyer may have left the address book before it contained the new address.
    const added = newIn(book.value?.list, before)
    if (added && !isPicked && (added.deliver || !isDelivery())) changeAddress(added)
  })
  const operateAddress = () => {
    isPicked = false
    openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '', ...isDelivery() && { storeId, deliverType: 3 } })
  }

  /** Called by the address book when the buyer has picked an address. */
  const changeAddress = (address: MemberAddress) => {
    isPicked = true
    order.orderAddress = address
    storage.set('addressId', address.addressId)
    // The chosen address becomes the place for same-city shopping.
    if (storeId && order.o2o_methodType !== DeliverMethod.Pickup) location.setAreaVar({ ...location.areaGetter, ...areaOfAddress(address) })
    if (isStoreKnown()) void calculate()
  }

  return { hasFailed, chooseAddress, getAddressList, isAsShown, changeAddress, operateAddress }
}
