import { addressList } from '@/api/address'
import type { MemberAddress } from '@/api/member'
import { onShow, openPage, storage } from '@/shell'
import { useLocation } from '@/store/location'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { areaOfAddress } from '@/utils/deliveryArea'
import { getPreferredAddress } from './addresses'
import { isUnchanged, type Source } from './requests'
import type { OrderDesk } from './useOrder'

/** Where the order goes. */
export const useAddress = ({ order, renew, confirmOrder }: OrderDesk) => {
  const location = useLocation()
  const { storeId } = order.route
  const isDelivery = () => order.o2o_methodType === 3
  let rows: MemberAddress[] = []

  const readAddresses = async () => {
    const answer = await addressList(storeId && String(storeId) || undefined).catch(() => undefined)
    if (answer?.state === 200) rows = answer.data.list
    else msg(answer ? L('获取地址错误') : L('网络异常，请稍后重试'), 'error')
    return answer?.state === 200
  }

  /** Takes the likeliest; a same-city store must deliver there. */
  const chooseAddress = () => {
    const within = rows.filter(({ deliver }) => !isDelivery() || deliver)
    order.orderAddress = getPreferredAddress(within, storage.get('addressId'), isDelivery() ? location.areaGetter.addressId : undefined)
  }

  const getAddressList = (source: Source) => renew(async () => {
    if (!await readAddresses()) return false
    chooseAddress()
    return confirmOrder(source)
  })

  /** The address book calls it when the buyer has picked one. */
  const changeAddress = (address: MemberAddress) => {
    order.orderAddress = address
    storage.set('addressId', address.addressId)
    // The same-city shopping goes on around it.
    if (isDelivery()) location.setAreaVar({ ...location.areaGetter, ...areaOfAddress(address) })
    void confirmOrder(2)
  }

  let mayHaveChanged = false
  const operateAddress = () => {
    mayHaveChanged = true
    openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '', ...isDelivery() && { storeId, deliverType: 3 } })
  }
  // The address may have been edited or deleted in the book. What the mall has accepted isn't calculated any more.
  onShow(() => {
    if (mayHaveChanged && !(order.sent?.paySn && isUnchanged(order))) void getAddressList(2)
    mayHaveChanged = false
  })

  return { readAddresses, chooseAddress, getAddressList, changeAddress, operateAddress }
}
