import { computed, reactive } from 'vue'
import { addressDetail, addressList, saveAddress } from '@/api/address'
import { AnswerState } from '@/api/codes/answer'
import type { MemberAddress } from '@/api/member'
import { getSettings } from '@/api/system'
import { preferDefault } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { foundIn, useOnce } from '@/composables/useOnce'
import { modal, useLeave, type Place } from '@/shell'
import { L } from '@/utils/base'
import { checkTel, isReceiverName, msg } from '@/utils/common'
import { followAddress } from '@/utils/deliveryArea'
import type { Answer } from '@/utils/request'
import { noCodes } from '@/utils/regionCodes'
import { locate, namesOf, orTell, readPoint } from './locate'

const emptyTexts = {
  memberName: '',
  telMobile: '',
  addressAll: '',
  subAddress: '',
  detailAddress: '',
  latitude: '' as number | string,
  longitude: '' as number | string,
  ...noCodes,
}
/** Text fields of an address. The server leaves out those that are empty. */
const texts = Object.keys(emptyTexts) as (keyof typeof emptyTexts)[]

/** Error message for the first invalid field; empty when `checkTel` has shown its own, undefined when all are valid. */
const complaintOf = ({ memberName, telMobile, addressAll, detailAddress }: typeof emptyTexts): string | undefined => {
  if (!memberName.trim()) return '请填写收货人姓名'
  if (!isReceiverName(memberName)) return '收货人姓名为2~25个字'
  if (!checkTel(telMobile)) return ''
  if (!addressAll) return '请选择收货地址'
  if (!detailAddress.trim()) return '请填写门牌号'
  if (detailAddress.length < 2) return '门牌号至少填写2个字'
  return undefined
}

/** Form for a new address, or for an existing one by its id. With a `storeId`, the server checks the store's delivery range. */
export const useAddressForm = (addressId: string | undefined, { storeId }: { storeId?: string }) => {
  const leave = useLeave()
  const form = reactive({ ...emptyTexts, isDefault: false })
  const { data: known, hasFailed, load } = useAnswer(addressDetail, {
    onData: (address) => {
      for (const field of texts) form[field] = String(address[field] ?? '')
      form.isDefault = address.isDefault === 1
    },
  })
  if (addressId) void load(addressId)
  /** An existing address can't be edited until it is loaded. */
  const isRead = computed(() => !addressId || Boolean(known.value))

  const { isBusy: isLocating, run: whileLocating } = useBusy(L('定位解析中'))
  /** Takes a point chosen on the map. If its district can't be found now, the region codes are looked up on saving. */
  const takePlace = (place: Place) => whileLocating(async () => {
    const { latitude, longitude } = place
    Object.assign(form, namesOf(place), { latitude, longitude }, noCodes)
    const point = await orTell(readPoint(place))
    if (point) Object.assign(form, namesOf(place, point.formatted), point.codes)
  })

  const { data: o2o, load: readO2o } = useAnswer(() => getSettings('o2o_is_enable'), { immediate: true, isExtra: true })
  let isOutsideAllowed = false
  const send = async () => {
    await readO2o()
    return saveAddress({
      ...form,
      isDefault: form.isDefault ? 1 : 0,
      addressId,
      ...Number(o2o.value?.[0]) === 1 && { storeId, confirm: isOutsideAllowed },
    })
  }
  /** Whether this row equals the form: finds an address that was saved although the response was lost. */
  const isWritten = (row: MemberAddress) => texts.every((field) => String(row[field] ?? '') === String(form[field]))
    && Boolean(row.isDefault) === form.isDefault && (!addressId || String(row.addressId) === addressId)
  const find = async (refusal?: Answer) => !refusal && foundIn(addressList(), ({ list }) => list.some(isWritten), '')
  const refused = async ({ state, msg: text }: Answer) => {
    if (state !== AnswerState.NotDelivered) return msg(text)
    isOutsideAllowed = await modal({
      title: L('提示'), content: L('此地址不支持当前订单配送'), cancelText: L('重新修改'), confirmText: L('仍然保存'),
    })
    if (isOutsideAllowed) await save()
  }

  const { isBusy: isSending, run } = useOnce(L('...正在提交'))
  const isSaving = computed(() => isLocating.value || isSending.value)
  const save = async (): Promise<void> => {
    if (isSaving.value) return
    const complaint = complaintOf(form)
    if (complaint !== undefined) return msg(L(complaint))
    const place = await whileLocating(() => orTell(locate(form)))
    if (!place) return
    Object.assign(form, place)
    if (!await run({ send, find, refused, change: 'addressChanged' })) return
    if (addressId) followAddress(addressId, { ...form, addressId, isDefault: Number(form.isDefault) })
    if (form.isDefault && known.value?.isDefault !== 1) preferDefault()
    msg(L(addressId ? '修改成功！' : '添加成功！'), 'none', 500)
    await leave(800)
  }
  return { form, isRead, hasFailed, isSaving, takePlace, save }
}
