import { reactive, ref, shallowRef } from 'vue'
import { addressList as readAddresses } from '@/api/address'
import { calculateExpress, type SaveAmount } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import { hideLoading, openPage, showLoading, storage, type PhoneError } from '@/shell'
import { useStore } from '@/store'
import { useLocation } from '@/store/location'
import { chooseLocationWithPurpose } from '@/utils/app-permission-purpose'
import { getCurLanguage as L } from '@/utils/base'
import { getSaveAmount, msg } from '@/utils/common'
import { firstAddress, toAddress, toArea, toPlace, type Destination } from './places'
import type { Goods } from './useGoods'

/** Where the goods would go, what that costs, and whether it goes there at all. */
export const useDelivery = ({ goodsData, isSameCity, productId, defaultProduct }: Goods, number: () => number) => {
  const addressList = shallowRef<MemberAddress[]>([])
  const place = shallowRef<Destination>({ curAddress: '' })
  const saveAmount = shallowRef<Partial<SaveAmount>>({})
  /** Unset until the mall has told it. */
  const expressFee = ref<number>()
  /** `restrictTip` is the notice, which can be closed; `restrict` holds until a place is chosen that the goods is sent to. */
  const state = reactive({ restrict: false, restrictTip: false })
  let question = 0

  const getUserEx = async () => {
    const { cityCode } = place.value
    if (cityCode === undefined) return
    const mine = ++question
    const answer = await calculateExpress({ productId: productId.value, num: number(), cityCode: cityCode || undefined }).catch(() => undefined)
    if (!answer || mine !== question) return
    const isRefused = answer.state === 267
    if (answer.state !== 200 && !isRefused) return msg(answer.msg)
    if (!isRefused) expressFee.value = Number(answer.data)
    Object.assign(state, { restrict: isRefused, restrictTip: isRefused })
  }

  const getUserSaveAmount = async () => {
    const { cityCode } = place.value
    if (!cityCode || !Number(defaultProduct.value?.superPrice)) return
    const asked = [productId.value, number()] as const
    const saving = await getSaveAmount(cityCode, ...asked)
    if (asked[0] === productId.value && asked[1] === number()) saveAmount.value = saving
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

  const getAddressList = async () => {
    const answer = await readAddresses().catch(() => undefined)
    if (answer?.state !== 200) return
    addressList.value = answer.data.list
    const address = firstAddress(answer.data.list, storage.get('addressId'))
    if (address) deliverTo(toAddress(address))
  }

  const findPlace = () => {
    if (isSameCity.value) syncO2oAddress()
    else if (useStore().hasLogin) void getAddressList()
  }

  const checkAddress = (address: MemberAddress) => {
    storage.set('addressId', address.addressId)
    deliverTo(toAddress(address))
  }

  const chooseArea = async () => {
    const chosen = await chooseLocationWithPurpose('location.goods').catch(({ errMsg }: PhoneError) => {
      if (!errMsg?.includes('cancel')) msg(errMsg || L('选择位置失败'))
    })
    if (!chosen) return
    showLoading(L('定位解析中'))
    const found = await toPlace(chosen).catch(({ message }: Error) => message || L('定位地址解析失败'))
    hideLoading()
    if (typeof found === 'string') msg(found)
    else deliverTo(found)
  }

  const chooseNearby = () => {
    const storeId = goodsData.value?.storeInf?.storeId
    if (storeId) openPage('/extra/o2o/location/index', { source: 'productDetail', storeId })
    else msg(L('店铺信息获取失败'))
  }
  return { addressList, place, expressFee, state, saveAmount, findPlace, estimate, getUserEx, syncO2oAddress, checkAddress, chooseArea, chooseNearby }
}
