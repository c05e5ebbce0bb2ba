import { computed, ref, shallowRef } from 'vue'
import { addressList as readAddresses } from '@/api/address'
import { AnswerState } from '@/api/codes/answer'
import { calculateExpress, saveAmount as readSaveAmount } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import { getPreferredAddress, lastAddressId } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { hideLoading, openPage, showLoading, storage, useIsLeft, type PhoneError } from '@/shell'
import { useStore } from '@/store'
import { useLocation } from '@/store/location'
import { chooseLocationWithPurpose } from '@/utils/app-permission-purpose'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { getMemberConfig } from '@/utils/memberConfig'
import { toAddress, toArea, toPlace, type Destination } from './places'
import type { Goods } from './useGoods'

/** The place of delivery, its fee, and whether the goods can be delivered there. */
export const useDelivery = ({ goodsData, isSameCity, productId, defaultProduct, number }: Goods) => {
  const place = shallowRef<Destination>({ curAddress: '' })

  /** Whether the goods can't be delivered to the chosen place. */
  const isRestricted = ref(false)
  /** Shows a notice that delivery isn't possible, until the buyer closes it. */
  const hasNotice = ref(false)
  const { data: expressFee, load: readFreight } = useAnswer(calculateExpress, {
    onData: () => void (isRestricted.value = hasNotice.value = false),
    onRefused({ state, msg: text }) {
      if (state === AnswerState.NotDelivered) isRestricted.value = hasNotice.value = true
      else msg(text)
    },
  })
  const getUserEx = async () => {
    const { cityCode } = place.value
    if (cityCode !== undefined) await readFreight({ productId: productId.value, num: number.value, cityCode: cityCode || undefined })
  }

  const { data: saveAmount, load: readSaving } = useAnswer(readSaveAmount, { isExtra: true })
  const { data: switches, load: readSwitch } = useAnswer(getMemberConfig, { isExtra: true })
  const getUserSaveAmount = async () => {
    const { cityCode } = place.value
    if (!cityCode || !Number(defaultProduct.value?.superPrice)) return
    if (await readSwitch(['super_is_enable']) && Number(switches.value?.super_is_enable) === 1) await readSaving({ productId: productId.value, num: number.value, cityCode })
  }

  const estimate = () => {
    void getUserEx()
    void getUserSaveAmount()
  }
  const deliverTo = (destination: Destination) => {
    place.value = destination
    if (destination.cityCode || !isSameCity.value) estimate()
  }

  /** The place may have been changed on another page. */
  const syncO2oAddress = () => deliverTo(toArea(useLocation().areaGetter))

  const { data: addresses, load: getAddressList } = useAnswer(readAddresses, {
    ofMember: true,
    onData: ({ list }) => {
      const { curAddress, sourceId } = place.value
      // A place that the buyer has chosen on the map stays.
      if (curAddress && !sourceId) return estimate()
      const address = getPreferredAddress(list, lastAddressId(list))
      if (address) deliverTo(toAddress(address))
    },
  })
  const addressList = computed(() => addresses.value?.list ?? [])
  const { run } = useBusy('')
  /** Whether the member has addresses. Loads them first if the buyer has tapped before they were there. */
  const hasAddresses = async () => {
    if (useStore().hasLogin && !addresses.value) await run(getAddressList)
    return addressList.value.length > 0
  }

  const findPlace = () => {
    if (isSameCity.value) syncO2oAddress()
    else void getAddressList()
  }

  /** Called at the return from the checkout, where the buyer may have chosen another address. Until the addresses are loaded again, only its id is known. */
  const takeLastAddress = () => {
    if (place.value.sourceId) place.value = { ...place.value, sourceId: storage.get('addressId') ?? place.value.sourceId }
  }

  const checkAddress = (address: MemberAddress) => {
    storage.set('addressId', address.addressId)
    deliverTo(toAddress(address))
  }

  const isLeft = useIsLeft()
  const chooseArea = async () => {
    if (isLeft()) return
    const chosen = await chooseLocationWithPurpose('location.goods').catch(({ errMsg }: PhoneError) => {
      if (!errMsg?.includes('cancel')) msg(errMsg || L('选择位置失败'))
    })
    if (!chosen) return
    showLoading(L('定位解析中'))
    const found = await toPlace(chosen).catch(({ message }: Error) => message || L('定位地址解析失败'))
    if (isLeft()) return
    hideLoading()
    if (typeof found === 'string') msg(found)
    else deliverTo(found)
  }

  const chooseNearby = () => {
    const storeId = goodsData.value?.storeInf?.storeId
    if (storeId) openPage('/extra/o2o/location/index', { source: 'productDetail', storeId })
    else msg(L('店铺信息获取失败'))
  }
  return {
    addressList, hasAddresses, place, expressFee, isRestricted, hasNotice, saveAmount,
    findPlace, takeLastAddress, estimate, getUserEx, syncO2oAddress, checkAddress, chooseArea, chooseNearby,
  }
}
