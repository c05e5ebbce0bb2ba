import { MsgType } from '@/api/codes/helpdesk'

/** Automatic chat replies of a store. The first matching pattern counts. */
const answers: [words: RegExp, answer: string][] = [
  [/发货|多久|几天|什么时候/, '现货商品 48 小时内发出，下单后您可以在订单里查看物流'],
  [/优惠|便宜|折扣|券|少点/, '店铺首页可以领取优惠券，结算时自动抵扣，比直接买更划算哦～'],
  [/退|换|售后|坏/, '支持七天无理由退换，您在订单详情里申请即可，我们会尽快处理。'],
  [/有货|库存|现货/, '有现货的，您直接下单就可以'],
  [/尺码|颜色|规格|型号/, '规格都在商品页可以选择，拿不准的话告诉我您的需求，我来推荐。'],
  [/谢/, '不客气，祝您购物愉快～'],
  [/你好|您好|在吗|在么/, '您好，在的，请问有什么可以帮您？'],
]

export const answerTo = (msgType: MsgType, body: { content?: string, goodsName?: string, orderSn?: string }) => {
  if (msgType === MsgType.Picture) return '图片收到了，我看一下，请稍等。'
  if (msgType === MsgType.Goods) return `您咨询的「${body.goodsName}」有现货，现在下单很快就能发出。`
  if (msgType === MsgType.Order) return `订单 ${body.orderSn} 我已经查到了，请问需要什么帮助？`
  return answers.find(([words]) => words.test(body.content ?? ''))?.[1] ?? '好的，已经为您记录，客服会尽快回复您。'
}
