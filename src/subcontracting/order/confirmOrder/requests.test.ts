import { describe, expect, it } from 'vitest'
import type { OrderConfirmResult } from '@/api/business'
import type { MemberAddress } from '@/api/member'
import type { StoreDetail } from '@/api/seller'
import { getOrderFrom } from '@/components/checkout/orderFrom'
import { newOrder, submitStateVar, type Order, type OrderGroup } from './order'
import { checkBody, confirmBody, submitBody } from './requests'

const address = { addressId: 7, latitude: 30.2, longitude: 120.1 } as MemberAddress
const group = (more: Partial<OrderGroup> = {}) =>
  ({ storeId: 1, shopType: 1, goodsAmount: 18.5, productList: [{ price: 9.9 }], ...more }) as OrderGroup

const buyNow = (more: Partial<Order> = {}, query = {}): Order =>
  ({ ...newOrder({ ifcart: '2', productId: '21', numbers: '3', ...query }), orderAddress: address, goodsData: [group()], ...more })
const cart = (more: Partial<Order> = {}, query = {}): Order => buyNow(more, { ifcart: '1', productId: undefined, ...query })

const slot = { year: 2024, day: '05-01', startTime: '10:00', endTime: '11:00' }
const nearby = (method: 2 | 3, more: Partial<Order> = {}, query = {}) => buyNow({
  o2o_methodType: method, storeTime: slot, pickupMobile: '138', goodsData: [group({ shopType: 2 })], ...more,
}, { storeId: '790002', ...query })

const sent = (body: unknown) => JSON.parse(JSON.stringify(body)) as Record<string, unknown>

describe('the goods and the address in a request', () => {
  it.each<[string, Order, object, string[]]>([
    ['are complete for a single product', buyNow({}, { isAloneBuy: 'false', spellTeamId: '0' }), { isCart: false, productId: 21, number: 3, addressId: 7, isAloneBuy: false }, ['spellTeamId', 'cartScene', 'latitude', 'storeId', 'liveId']],
    ['are complete for a cart', cart(), { isCart: true, cartScene: 'normal', addressId: 7, latitude: 30.2 }, ['productId', 'storeId']],
    ['include the store for a same-city cart', cart({}, { storeId: '790002' }), { cartScene: 'o2o', storeId: 790002 }, []],
    ['lack the address if there is none', cart({ orderAddress: undefined }), {}, ['addressId', 'latitude']],
    ['lack the address for a pickup from a same-city store', nearby(2, {}, { ifcart: '1' }), {}, ['addressId', 'latitude', 'couponFreightCode']],
  ])('%s', (_, order, fields, missing) => {
    const body = sent(confirmBody(order, 1))
    expect(body).toMatchObject(fields)
    expect(missing.filter((name) => name in body)).toEqual([])
  })
})

describe('the time in a request', () => {
  const needsTime = { isNeedChooseTime: 1, selfDayList: [{}] } as StoreDetail
  const oneCode = { verifyInfo: { isNeedVerify: 1 } } as OrderConfirmResult
  const later = { verifyInfo: { isNeedVerify: 1, effectiveType: 3, effectiveHour: 2 } } as OrderConfirmResult
  it.each<[string, Order, unknown]>([
    ['is the chosen time for a delivery', nearby(3), '2024-05-01 10:00-11:00'],
    ['is left out for an immediate delivery', nearby(3, { storeTime: { year: 2024, day: '05-01', immediateDelivery: true } }), undefined],
    ['is required for a delivery', nearby(3, { storeTime: undefined }), '请选择送达时间'],
    ['is the chosen time for a pickup', nearby(2, { storeInfo: needsTime }), '2024-05-01 10:00-11:00'],
    ['is ignored for a pickup that needs no time', nearby(2, { storeTime: { ...slot, year: 2099 } }), '营业时间内自提'],
    ['is required for a pickup if the store needs one', nearby(2, { storeTime: undefined, storeInfo: needsTime }), '请选择自提时间'],
    ['is required for a visit to the store', nearby(2, { storeTime: undefined, storeInfo: needsTime, isVG: 2, allData: oneCode }), '请选择到店时间'],
    ['stays the shown one for a visit, even if the service is valid only later by now', nearby(2, { storeInfo: { ...needsTime, selfDayList: [{ ...slot, timeList: [slot] }] } as StoreDetail, isVG: 2, allData: later }), '2024-05-01 10:00-11:00'],
    ['may be missing for a pickup that needs no time', nearby(2, { storeTime: undefined }), '营业时间内自提'],
    ['is left out for a service without a visit', nearby(2, { storeTime: undefined, storeInfo: needsTime, isVG: 2 }), undefined],
  ])('%s', (_, order, expected) => {
    const body = checkBody(order)
    expect(typeof body === 'string' ? body : body.storeInfoList![0]!.pickupTime).toBe(expected)
  })

  it('may be missing while the order is being calculated', () => {
    expect(confirmBody(nearby(3, { storeTime: undefined }), 2).storeInfoList).toMatchObject([{ deliverMethod: 3 }])
  })
})

describe('the price that the buyer was shown', () => {
  const presale = (type: number, presellState: number) => ({ promotionType: 103, promotionId: 5, presellInfo: { type, presellState, firstPrice: 10, secondPrice: 80 } })
  const ladder = (ladderGroupState: number) => ({ promotionType: 105, promotionId: 5, ladderGroupInfo: { ladderGroupState, firstPrice: 20, secondPrice: 70 } })
  it.each([
    ['ordinary goods', {}, 9.9, undefined],
    ['a presale\'s deposit', presale(1, 101), 10, 103],
    ['a presale\'s balance', presale(1, 102), 80, 103],
    ['a presale paid in full', presale(2, 101), 9.9, 103],
    ['a ladder group\'s deposit', ladder(101), 20, 105],
    ['a ladder group\'s balance', ladder(102), 70, 105],
    ['group goods bought alone', { promotionType: 102, promotionId: 5 }, 9.9, undefined],
  ])('is sent correctly for %s', (_, allData, productPrice, promotionType) => {
    const body = checkBody(buyNow({ allData: allData as OrderConfirmResult }, { isAloneBuy: 'true' }))
    expect(body).toMatchObject({ productPrice })
    expect((body as { promotionType?: number }).promotionType).toBe(promotionType)
  })
})

it('submits all choices of the buyer', () => {
  const order = cart({ checkId: 'c1', invoiceId: 4, invoice_content: '2', platformCouponCode: 'P', couponFreightCode: 'F,G', goodsData: [group({ remark: '轻放' }), group({ storeId: 2 })] })
  expect(submitBody(order)).toMatchObject({
    checkId: 'c1', source: 3, platformCouponCode: 'P', couponFreightCode: 'F,G', reserveInfoList: [],
    storeInfoList: [{ remark: '轻放', invoiceId: 4, invoiceContent: '2' }, { storeId: 2, invoiceId: 4 }],
  })
  expect(submitBody(nearby(2, { couponFreightCode: 'F' }))).toMatchObject({ pickupMobile: '138', couponFreightCode: '' })
  expect(submitBody(buyNow({}, { orderSn: '9' }))).toMatchObject({ orderSn: '9', source: 2 })
  expect(['android', 'ios', 'web'].map(getOrderFrom)).toEqual([3, 4, 0])
})

it('includes free goods and their coupon in every request', () => {
  const free = { additionalProductId: 211101, platformCouponCode: 'K1' }
  const [order, ofCart] = [nearby(3, free), nearby(3, free, { ifcart: '1' })]
  for (const body of [confirmBody(order, 2), checkBody(order), submitBody(order)]) expect(body).toMatchObject({ ...free, storeId: 790002 })
  expect(checkBody(ofCart)).toMatchObject({ ...free, source: 2 })
  expect(checkBody(nearby(3))).not.toHaveProperty('additionalProductId')
})

const presaleDeposit = { promotionType: 103, presellInfo: { type: 1, presellState: 101 } } as OrderConfirmResult
it.each<[string, Order, string, boolean]>([
  ['a pickup below the store\'s minimum', nearby(2, { storeInfo: { selfAmountLimit: 20 } as StoreDetail }), '差1.50起提', false],
  ['a delivery below the store\'s minimum', nearby(3, { storeInfo: { goodsMinDeliveryPrice: '29' } as StoreDetail }), '差10.50起送', false],
  ['a service below the store\'s minimum', nearby(2, { isVG: 2, storeInfo: { selfAmountLimit: 20 } as StoreDetail }), '差1.50', false],
  ['a delivery that reaches the minimum', nearby(3, { storeInfo: { goodsMinDeliveryPrice: 18.5 } as StoreDetail }), '提交订单', true],
  ['a deposit below the store\'s minimum', nearby(3, { storeInfo: { goodsMinDeliveryPrice: 29 } as StoreDetail, allData: presaleDeposit }), '提交订单', true],
  ['a final payment below the store\'s minimum', nearby(3, { storeInfo: { goodsMinDeliveryPrice: 29 } as StoreDetail }, { orderSn: '9' }), '提交订单', true],
  ['a delivery without a time', nearby(3, { storeTime: { day: '05-01' } }), '提交订单', false],
  ['a pickup without a required time', nearby(2, { storeTime: undefined, storeInfo: { isNeedChooseTime: 1, selfDayList: [{}] } as StoreDetail }), '提交订单', false],
  ['a pickup from a store that requires a time, but offers none', nearby(2, { storeTime: undefined, storeInfo: { isNeedChooseTime: 1 } as StoreDetail }), '提交订单', true],
  ['a pickup that needs no time', nearby(2, { storeTime: undefined, storeInfo: { isNeedChooseTime: 0 } as StoreDetail }), '提交订单', true],
])('shows the right submit button for %s', (_, order, text, isUsable) => {
  const { submitText, submitState } = submitStateVar(order)
  expect([submitText.join(''), submitState]).toEqual([text, isUsable])
})
