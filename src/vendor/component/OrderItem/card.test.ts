import { expect, test } from 'vitest'
import type { SellerOrderRow } from '@/api/sellerOrder'
import { cardRows, cardTitle } from './card'

const express: Partial<SellerOrderRow> = {
  deliverMethod: 1, shopType: 1, isVirtualGoods: 1, receiverName: '苏晴', receiverMobile: '138', receiverAddress: '湖滨 1 号', deliverType: 1, expressName: '顺丰', expressNumber: 'SF1',
}
const nearby: Partial<SellerOrderRow> = { ...express, deliverMethod: 3, shopType: 2, pickupTime: '明天 10:00' }

test.each<[string, Partial<SellerOrderRow>, string, string]>([
  ['to pay', { ...express, orderState: 10 }, '', ''],
  ['to ship', { ...express, orderState: 20 }, '买家已付款，请尽快发货', '收货地址 苏晴'],
  ['partly shipped', { ...express, orderState: 31 }, '部分货物已发出，请尽快发出剩余货物', '收货地址 苏晴, 物流信息 顺丰 SF1'],
  ['to ship, with a requested refund', { ...express, orderState: 20, lockState: 1 }, '', '收货地址 苏晴'],
  ['partly shipped, with a requested refund', { ...express, orderState: 31, lockState: 1 }, '部分货物已发出', '收货地址 苏晴, 物流信息 顺丰 SF1'],
  ['nearby, with a requested refund', { ...nearby, orderState: 20, stockState: 1, lockState: 1 }, '', '收货地址 苏晴, 买家预定送达时间 明天 10:00'],
  ['that the supplier ships', { ...express, orderState: 20, isShowDeliverButton: false }, '', '收货地址 苏晴'],
  ['shipped', { ...express, orderState: 30 }, '商品已寄出，等待买家收货', '物流信息 顺丰 SF1'],
  ['brought by the store', { ...express, orderState: 30, deliverType: 2, deliverName: '小周' }, '商品已寄出，等待买家收货', '配送信息 小周'],
  ['virtual, to be sent', { ...express, orderState: 20, isVirtualGoods: 2, orderReserveList: [{ reserveName: '手机号' }] }, '买家已付款，请尽快发货', '预留信息 手机号：--'],
  ['nearby, being prepared', { ...nearby, orderState: 20, stockState: 1 }, '买家已付款，请尽快完成备货', '收货地址 苏晴, 买家预定送达时间 明天 10:00'],
  ['nearby, with a rider', { ...nearby, orderState: 30, riderStateValue: '骑手配送中' }, '骑手配送中', '买家预定送达时间 明天 10:00'],
  ['nearby, brought by the store', { ...nearby, orderState: 30, isSelfDelivery: 1 }, '商家自送', '买家预定送达时间 明天 10:00'],
  ['to be fetched', { ...express, orderState: 30, deliverMethod: 2, pickupTime: '明天' }, '已完成备货，等待买家提货', '提货时间 明天'],
  ['a service', { ...nearby, orderState: 30, deliverMethod: 2, isVirtualGoods: 2 }, '待买家到店使用', '到店人信息 苏晴, 买家预约到店时间 明天 10:00'],
  ['fetched', { ...express, orderState: 40, deliverMethod: 2 }, '买家已核销', '核销时间 --'],
  ['cancelled for a reason', { ...express, orderState: 0, refuseReason: '缺货', refuseRemark: '抱歉' }, '', '取消原因 缺货,抱歉'],
  ['cancelled without one', { ...express, orderState: 0 }, '', '取消原因 --'],
])('an order %s', (_, order, title, texts) => {
  expect(cardTitle(order as SellerOrderRow)).toBe(title)
  expect(cardRows(order as SellerOrderRow).map(({ label, text, notes }) => `${label} ${text ?? notes?.join()}`).join(', ')).toBe(texts)
})
