import { reactive, ref } from 'vue'
import { addressDetail, saveAddress } from '@/api/address'
import { getSettings } from '@/api/system'
import { hideLoading, prePage, showLoading, useLeave, type Place } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { checkTel, msg } from '@/utils/common'
import { locate, namesOf, PlaceError, readPoint } from './locate'
import { noCodes } from './regionCodes'

const emptyForm = () => ({
  addressId: '' as number | string,
  memberName: '',
  telMobile: '',
  addressAll: '',
  subAddress: '',
  detailAddress: '',
  isDefault: false,
  latitude: '' as number | string,
  longitude: '' as number | string,
  ...noCodes,
})
type AddressForm = ReturnType<typeof emptyForm>

/** What an address lacks is missing, or null. */
const texts = [
  'memberName', 'telMobile', 'addressAll', 'subAddress', 'detailAddress', 'latitude', 'longitude', 'provinceCode', 'cityCode', 'districtCode',
] as const

/** What is still wrong with a form; the phone check tells its own complaint. */
export const complaintOf = ({ memberName, telMobile, addressAll, detailAddress }: AddressForm): string | undefined => {
  if (!memberName.trim()) return '请填写收货人姓名'
  if (memberName.trim().length < 2) return '收货人姓名为2~25个字'
  if (!checkTel(telMobile)) return ''
  if (!addressAll) return '请选择收货地址'
  if (!detailAddress.trim()) return '请填写门牌号'
  if (detailAddress.length < 2) return '门牌号至少填写2个字'
  return undefined
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** An address that is added, or edited when it has an id; with a store, checked against its delivery range. */
export const useAddressForm = (addressId: string | undefined, storeId: string | undefined, askOutsideRange: () => void) => {
  const leave = useLeave()
  const form = reactive(emptyForm())
  const isSaving = ref(false)
  let o2oEnabled = false
  let isOutsideAllowed = false

  const readO2o = async () => {
    const answer = await getSettings('o2o_is_enable').catch(() => undefined)
    if (answer?.state === 200) o2oEnabled = Number(answer.data[0]) === 1
  }

  const load = async (id: string) => {
    form.addressId = id
    const answer = await addressDetail(id).catch(() => undefined)
    if (answer?.state !== 200) return msg(answer?.msg)
    for (const field of texts) form[field] = String(answer.data[field] ?? '')
    form.isDefault = Number(answer.data.isDefault) === 1
  }

  /** Takes a point of the map. Without its district the codes are looked up at the save. */
  const takePlace = async (place: Place) => {
    const { latitude, longitude } = place
    showLoading(L('定位解析中'), true)
    const point = await readPoint(place).catch((error: Error) => error)
    hideLoading()
    const isKnown = !(point instanceof Error)
    Object.assign(form, namesOf(place, isKnown ? point.formatted : ''), { latitude, longitude }, isKnown ? point.codes : noCodes)
    if (!isKnown) msg(L(point instanceof PlaceError ? point.message : '定位地址解析失败'))
  }

  const send = async () => {
    Object.assign(form, await locate(form))
    showLoading(L('...正在提交'), true)
    await readO2o()
    const { isDefault, addressId: id, ...fields } = form
    return saveAddress({
      ...fields,
      isDefault: isDefault ? 1 : 0,
      ...id && { addressId: id },
      ...o2oEnabled && { storeId, confirm: isOutsideAllowed },
    }).finally(hideLoading)
  }

  const save = async (): Promise<void> => {
    if (isSaving.value) return
    const complaint = complaintOf(form)
    if (complaint !== undefined) return msg(L(complaint))
    isSaving.value = true
    const answer = await send().catch(async (error: Error) => {
      hideLoading()
      await wait(500)
      msg(error instanceof PlaceError ? L(error.message) : L('网络异常，请稍后重试'))
    })
    if (answer?.state === 200) {
      msg(L(form.addressId ? '修改成功！' : '添加成功！'), 'none', 500)
      prePage<{ getAddressList: () => void }>()?.getAddressList?.()
      return void leave(800)
    }
    isSaving.value = false
    if (answer?.state === 267) return askOutsideRange()
    await wait(500)
    msg(answer?.msg)
  }

  const saveAnyway = () => {
    isOutsideAllowed = true
    return save()
  }

  void readO2o()
  if (addressId) void load(addressId)
  return { form, isSaving, takePlace, save, saveAnyway }
}
