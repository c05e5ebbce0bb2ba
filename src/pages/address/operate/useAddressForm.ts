import { reactive, ref } from 'vue'
import { addressDetail, addressList, saveAddress } from '@/api/address'
import { getSettings } from '@/api/system'
import { useOnce } from '@/composables/useOnce'
import { hideLoading, prePage, showLoading, useLeave, type Place } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { checkTel, msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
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

  /** An address that wasn't read can't be written over. */
  const isRead = ref(!addressId)
  const hasFailed = ref(false)
  const load = async () => {
    hasFailed.value = false
    form.addressId = addressId!
    const answer = await addressDetail(addressId!).catch(() => undefined)
    isRead.value = Boolean(answer)
    hasFailed.value = !isRead.value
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

  const send = () => {
    const { isDefault, addressId: id, ...fields } = form
    return saveAddress({
      ...fields,
      isDefault: isDefault ? 1 : 0,
      ...id && { addressId: id },
      ...o2oEnabled && { storeId, confirm: isOutsideAllowed },
    })
  }
  /** The book tells whether the address stands in it as it was written. */
  const find = async (refusal?: Answer) => {
    if (refusal) return false
    const { state, data } = await addressList()
    if (state !== 200) return undefined
    return data.list.some((row) => texts.every((field) => String(row[field] ?? '') === String(form[field]))
      && Number(row.isDefault) === Number(form.isDefault) && (!form.addressId || String(row.addressId) === String(form.addressId))) && {}
  }
  const refused = async ({ state, msg: text }: Answer) => {
    if (state === 267) return askOutsideRange()
    await wait(500)
    msg(text)
  }

  /** Where it lies, and whether stores look at that; false after a message. */
  const prepare = async () => {
    try {
      Object.assign(form, await locate(form))
      await readO2o()
      return true
    } catch (error) {
      msg(L(error instanceof PlaceError ? error.message : '网络异常，请稍后重试'))
      return false
    }
  }

  const { run } = useOnce(L('...正在提交'))
  const save = async (): Promise<void> => {
    if (isSaving.value) return
    const complaint = complaintOf(form)
    if (complaint !== undefined) return msg(L(complaint))
    isSaving.value = true
    const done = await prepare() && await run({ send, find, refused })
    if (!done) return void (isSaving.value = false)
    msg(L(form.addressId ? '修改成功！' : '添加成功！'), 'none', 500)
    prePage<{ getAddressList: () => void }>()?.getAddressList?.()
    void leave(800)
  }

  const saveAnyway = () => {
    isOutsideAllowed = true
    return save()
  }

  void readO2o()
  if (addressId) void load()
  return { form, isRead, hasFailed, load, isSaving, takePlace, save, saveAnyway }
}
