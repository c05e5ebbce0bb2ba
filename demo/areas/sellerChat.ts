import type { Socket } from 'socket.io'
import { paged, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { goodsOf, linesOf, stateText } from '../rules/orderView'
import { timeText } from '../time'
import { isAllowed } from './seller'

const quickReplies = [
  ['您好，在的，请问有什么可以帮您？[微笑]', 1], ['现货商品 48 小时内发出，请您放心。', 1], ['包裹已经在路上了，请留意查收。', 1],
  ['亲，满意的话麻烦给个五星好评哦～', 1], ['（已停用）活动已经结束了。', 0], ['非常抱歉给您带来不便，我马上为您处理。', 1],
].map(([msgContent, isShow]) => ({ msgContent, isShow }))

export const endpoints: Endpoints = {
  'GET v3/helpdesk/seller/quick/list': ({ data, seller: _ }) => paged(quickReplies, data),
  'GET v3/business/seller/orderInfo/userOrders': ({ mall, seller, data }) =>
    paged(mall.orders.filter((order) => order.memberId === Number(data.memberId) && order.storeId === seller.storeId), data, (order) => ({
      orderSn: order.orderSn,
      createTime: timeText(order.createdAt),
      orderState: order.state,
      orderStateValue: stateText(order, goodsOf(mall, order).isVirtual),
      orderProductList: linesOf(mall, order),
    })),
}

/** Lets a customer service agent transfer a chat to a colleague. All colleagues count as available. */
export const sockets = (mall: Mall) => mall.io.of('/chat/').on('connection', (socket: Socket) => {
  socket.on('pre_switch_vendor', ({ storeId, userId }: { storeId: number, userId: number }, answer: (agents: object[]) => void) =>
    answer(mall.vendors
      .filter((vendor) => vendor.storeId === Number(storeId) && vendor.vendorId !== Number(userId) && isAllowed(vendor, 'im'))
      .map(({ vendorId, memberId }) => ({ vendorId, vendorName: mall.members.find((member) => member.memberId === memberId)!.memberNickName }))))
  socket.on('switch_vendor', (_: object, done: () => void) => done())
})
