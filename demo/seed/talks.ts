import type { Mall } from '../mall'
import type { ChatMessage } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { linesOf } from '../rules/orderView'
import { hour, minute, timeText } from '../time'

type Line = [userType: 1 | 2, msgType: number, body: object]
const buyer = (content: string): Line => [1, 1, { content }]
const store = (content: string): Line => [2, 1, { content }]

/** The first member's long talk with the phone shop: texts, pictures, a goods and an order, from both sides. */
const longTalk = (mall: Mall): Line[] => {
  const { goodsId, productId, goodsImage, goodsName, goodsPrice } = goodsRow(mall, mall.goods.find((row) => row.storeId === 1002)!)
  const order = mall.orders.find((row) => row.memberId === 1 && row.storeId === 1002)
  const [line] = order ? linesOf(mall, order) : []
  return [
    buyer('你好，在吗？'), store('您好，在的，请问有什么可以帮您？'),
    buyer('想给爸妈买一部手机，有推荐的吗'), store('请问老人家平时主要用来做什么呢？'),
    buyer('打电话、看视频，字要大一点'), store('那可以看看这一款，屏幕大，声音也响。'),
    [2, 3, { goodsId, productId, goodsImage, goodsName, goodsPrice }],
    buyer('这款有红色吗？'), store('有的，红色现货。'), [2, 2, { pic: '/images/banner/box-1.png', width: 750, height: 360 }],
    buyer('好看！'), buyer('能开发票吗'), store('可以的，下单时选择需要发票，电子发票会发到您的邮箱。'),
    buyer('好的，我先下单'), store('好的，有问题随时找我。'), buyer('已经下单了，麻烦早点发'),
    ...order && line
      ? [[1, 4, { orderSn: order.orderSn, orderStateValue: '待发货', createTime: timeText(order.createdAt), productId: line.productId, goodsImage: line.productImage, goodsName: line.goodsName, goodsPrice: line.productShowPrice, specValues: line.specValues }] satisfies Line]
      : [buyer('订单刚付完款')],
    store('看到您的订单了，今天下午就能发出。'), buyer('太好了'), store('发货后会有短信提醒您。'),
    buyer('请问包装严实吗，要送人的'), store('放心，我们有加厚的礼盒包装。'), buyer('那就好'), store('祝您和家人使用愉快～'), buyer('谢谢！'),
  ]
}

const greetings = [
  '您关注的商品降价啦，快来看看吧～', '您好，您咨询的尺码已经到货。', '亲，您的包裹已经发出，请留意查收。', '感谢您的好评，送您一张优惠券。', '您好，发票已经开具。',
  '新品上架，老顾客享九折。', '您要的颜色明天到货，我帮您留一件。', '您好，退款已经原路退回。', '周末有满减活动，欢迎来逛。', '您好，商品支持七天无理由退换。',
]

/** Conversations of every kind; messages are numbered as they were written. */
export const seedTalks = (mall: Mall): ChatMessage[] => {
  const now = mall.clock.now()
  const talk = (memberId: number, storeId: number, ago: number, lines: Line[], unread = 0) => lines.map(([userType, msgType, body], index) => ({
    memberId,
    storeId,
    vendorId: mall.vendors.find((vendor) => vendor.storeId === storeId)?.vendorId ?? 0,
    userType,
    msgType,
    msgContent: JSON.stringify(body),
    msgState: index >= lines.length - unread ? 2 as const : 1 as const,
    addTime: now - ago - (lines.length - index) * 2 * minute,
  }))
  const many = (count: number) => Array.from({ length: count }, (_, index) => store(greetings[index % greetings.length]))

  return [
    ...talk(1, 1002, 3 * hour, longTalk(mall)),
    ...talk(1, 1001, 26 * hour, [...many(4), buyer('好的'), ...many(4)], 2),
    ...talk(1, 0, 30 * hour, [buyer('怎么修改手机号？'), store('在「我的」-「账户安全」里可以修改。'), buyer('找到了')]),
    ...greetings.flatMap((text, index) => talk(1, 1003 + index, (40 + 9 * index) * hour, [store(text)], index === 0 ? 1 : 0)),
    // Badges at their limit.
    ...talk(9, 1003, 5 * hour, many(98), 98),
    ...talk(9, 1004, 6 * hour, many(99), 99),
    // What the phone shop has to answer.
    ...[3, 4, 6, 7, 8, 9, 17, 21, 22, 23, 24].flatMap((memberId, index) =>
      talk(memberId, 1002, (1 + 2 * index) * hour, [buyer(['这款手机什么时候发货？', '可以便宜一点吗', '请问支持以旧换新吗？'][index % 3])], index < 4 ? 1 : 0)),
  ]
    .sort((one, other) => one.addTime - other.addTime)
    .map((row, index) => ({ msgId: index + 1, ...row }))
}
