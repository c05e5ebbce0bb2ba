import type { MsgType, UserType } from '@/api/codes/helpdesk'
import type { Mall } from '../mall'
import type { ChatMessage } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { linesOf, stateText } from '../rules/orderView'
import { hour, minute, timeText } from '../time'

type Line = [userType: UserType, msgType: MsgType, body: object]
const buyer = (content: string): Line => [1, 1, { content }]
const store = (content: string): Line => [2, 1, { content }]

/** Member 1's long conversation with the store that sells phones. Both sides have sent texts; there are also a picture, goods and an order. */
const longTalk = (mall: Mall): Line[] => {
  const { goodsId, productId, goodsImage, goodsName, goodsPrice } = goodsRow(mall, mall.goods.find((row) => row.goodsName.includes('长辈手机'))!)
  const order = mall.orders.find((row) => row.memberId === 1 && row.storeId === 1002 && row.state === 30)!
  const [line] = linesOf(mall, order)
  return [
    buyer('你好，在吗？'), store('您好，在的，请问有什么可以帮您？'),
    buyer('想给爸妈买一部手机，有推荐的吗'), store('请问老人家平时主要用来做什么呢？'),
    buyer('打电话、看视频，字要大一点'), store('那可以看看这一款，字大，声音也响。'),
    [2, 3, { goodsId, productId, goodsImage, goodsName, goodsPrice }],
    buyer('这款有白色吗？'), store('有的，白色现货。'), [2, 2, { pic: '/images/goods/phone-1-白.png', width: 800, height: 800 }],
    buyer('好看！'), buyer('能开发票吗'), store('可以的，下单时选择需要发票，电子发票会发到您的邮箱。'),
    buyer('好的，我和家里人商量一下'), store('好的，有问题随时找我。'), buyer('对了，我买的这个到哪儿了？'),
    [1, 4, { orderSn: order.orderSn, orderStateValue: stateText(order, false), createTime: timeText(order.createdAt), productId: line.productId, goodsImage: line.productImage, goodsName: line.goodsName, goodsPrice: line.productShowPrice, specValues: line.specValues }],
    store('已经发出了，在订单里点「查看物流」就能看到到哪儿了。'), buyer('看到了，谢谢'),
    buyer('手机包装严实吗，要送人的'), store('放心，我们有加厚的礼盒包装。'), buyer('那就好'), store('祝您和家人使用愉快～'), buyer('谢谢！'),
  ]
}

/** Conversation with the mall's own store about the rice cooker that member 1 can pick up. */
const pickupTalk = [
  buyer('请问包邮吗？'), store('多数商品包邮，运费以商品页为准。'), buyer('电饭煲可以自己去取吗'), store('可以的，下单时选「到店自提」，备好货会通知您。'), buyer('好的，已经下单了'),
  store('您的电饭煲备好了，随时可以来取。'), store('到店出示订单里的提货凭证就行。'),
]

/** Messages to member 1, each from another store. The first one is from store 1003. */
const greetings = [
  '您看过的连衣裙到了新颜色，有空来看看～', '您问的榨汁杯已经补货。', '周末有满减活动，欢迎来逛。', '换季护肤有疑问的话，随时问我。', '新茶到店了，喜欢清淡的可以先试龙井。',
  '沙发尺寸拿不准的话，告诉我客厅多大。', '大颗粒积木适合一岁半以上的宝宝。', '您喜欢的小说到了新书，欢迎来翻翻。', '电脑支持七天无理由退换，放心选。', '耳机戴着夹不夹，可以先看看评价。',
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
    ...talk(1, 1001, 20 * hour, pickupTalk, 2),
    ...talk(1, 0, 30 * hour, [buyer('怎么修改手机号？'), store('在「我的」-「账户安全」里可以修改。'), buyer('找到了')]),
    ...greetings.flatMap((text, index) => talk(1, 1003 + index, (40 + 9 * index) * hour, [store(text)], index === 0 ? 1 : 0)),
    // As many unread messages as a badge can just show, and one more.
    ...talk(9, 1003, 5 * hour, many(98), 98),
    ...talk(9, 1004, 6 * hour, many(99), 99),
    // Questions for the store that sells phones.
    ...[3, 4, 6, 7, 8, 9, 17, 21, 22, 23, 24].flatMap((memberId, index) =>
      talk(memberId, 1002, (1 + 2 * index) * hour, [buyer(['这款手机什么时候发货？', '可以便宜一点吗', '请问支持以旧换新吗？'][index % 3])], index < 4 ? 1 : 0)),
  ]
    .sort((one, other) => one.addTime - other.addTime)
    .map((row, index) => ({ msgId: index + 1, ...row }))
}
