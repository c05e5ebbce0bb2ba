import type { Socket } from 'socket.io'
import { isAmong } from '@/api/codes/code'
import { BagPrizeType, PrizeUse } from '@/api/codes/live'
import { paged, refuse, told, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { LuckyBag, Member, Prize } from '../records'
import { isFan, liveRoom } from '../rules/media'
import { parcelTrace } from '../rules/tracks'
import { luckyBag, seedBags, seedPrizes } from '../seed/luckyBags'
import { day, timeText } from '../time'

declare module '../mall' {
  interface Mall { luckyBags: LuckyBag[], prizes: Prize[] }
}

const usedOf = (mall: Mall, { redeemedAt, cashUntil }: Prize) =>
  redeemedAt ? PrizeUse.Redeemed : cashUntil > mall.clock.now() ? PrizeUse.Unused : PrizeUse.Expired

export const seed = (mall: Mall) => {
  mall.luckyBags = seedBags(mall)
  mall.prizes = seedPrizes(mall)
  mall.memberFigures.toRedeemCount = ({ memberId }) => mall.prizes.filter((prize) => prize.memberId === memberId && usedOf(mall, prize) === 0).length
}

/** A prize draw (lucky bag) in the format of the live room. */
const bagRow = ({ bagId, bagName, prizeName, prizeType, mainImage, otherContent, mustFollow, comment, endTime }: LuckyBag) => {
  const taskContent = [mustFollow && '1', comment && '2'].filter(Boolean).join()
  return {
    bagId, bagName, prizeName, prizeType, mainImage, marketImage: mainImage, otherContent,
    hasTask: taskContent ? 1 : 0, taskContent, taskContentStr: comment, bagEndTime: endTime,
  }
}

/** The latest prize draw of the room whose winners aren't drawn yet, even if its time is up. */
const openBag = (mall: Mall, liveId: number) => mall.luckyBags.filter((bag) => bag.liveId === liveId && !bag.isDrawn).at(-1)

/** The room's current prize draw (lucky bag), as fields of the live room's data. */
export const currentBag = (mall: Mall, liveId: number, visitor?: Member) => {
  const bag = openBag(mall, liveId)
  return bag && { currentBagInfo: bagRow(bag), currentBagJoined: bag.joined.includes(visitor?.memberId ?? 0) }
}

/** Draws the winners, once per prize draw. Prizes can be redeemed for two weeks. */
const draw = (mall: Mall, bag: LuckyBag) => {
  if (bag.isDrawn) return
  bag.isDrawn = true
  const winners = bag.isEmpty ? [] : bag.joined
  const now = mall.clock.now()
  const firstId = Math.max(0, ...mall.prizes.map(({ id }) => id)) + 1
  mall.prizes.unshift(...winners.map((memberId, index) => ({ id: firstId + index, memberId, bagId: bag.bagId, wonAt: now, cashUntil: now + 14 * day })))
  liveRoom(mall, bag.liveId).emit('lottery_msg', { member_id: winners.join(), bag_info: bagRow(bag) })
}

const bagOf = (mall: Mall, id: unknown) => mall.luckyBags.find(({ bagId }) => bagId === Number(id))

const prizeRow = (mall: Mall) => (prize: Prize) => {
  const { bagName, prizeType, mainImage, otherContent } = bagOf(mall, prize.bagId)!
  return {
    id: prize.id,
    bagId: prize.bagId,
    bagName,
    prizeType,
    mainImage,
    otherContent,
    used: usedOf(mall, prize),
    bagCashEndTime: timeText(prize.cashUntil),
    bagEndTime: timeText(prize.redeemedAt ?? prize.wonAt),
    expressNumber: prize.expressNumber ?? '',
  }
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/live/lotteryInfo': ({ mall, member, data }) =>
    paged(mall.prizes.filter((prize) => prize.memberId === member.memberId && [undefined, String(usedOf(mall, prize))].includes(data.used)), data, prizeRow(mall)),

  'POST v3/video/front/video/live/goLottery': ({ mall, member, data }) => {
    const prize = mall.prizes.find(({ id, memberId }) => id === Number(data.id) && memberId === member.memberId) ?? refuse('奖品不存在')
    if (usedOf(mall, prize)) refuse('该奖品已兑换或已过期')
    const needsAddress = isAmong(bagOf(mall, prize.bagId)!.prizeType, BagPrizeType.Goods, BagPrizeType.Described)
    if (needsAddress && !(data.receiverName && data.receiverAddress && data.receiverMobile)) refuse('请填写收货信息')
    Object.assign(prize, { redeemedAt: mall.clock.now(), receiver: [data.receiverName, data.receiverMobile, data.receiverAddress].join(' ').trim() })
    return told('兑奖成功')
  },

  'GET v3/video/front/video/blessingbagmember/expressDetail': ({ mall, member, data, now }) => {
    const prize = mall.prizes.find(({ memberId, expressNumber }) => memberId === member.memberId && expressNumber === data.expressNumber) ?? refuse('暂无物流信息')
    const { expressName, expressNumber, routeList } = parcelTrace({ expressCode: 'SF', expressName: '顺丰速运', expressNumber: prize.expressNumber!, sentAt: prize.redeemedAt! }, now, prize.receiver)
    return told('查询成功', [{ nu: expressNumber, expressName, data: routeList.map(({ acceptTime, acceptStation }) => ({ context: acceptStation, time: acceptTime })) }])
  },

  // Every viewer's app calls this when its countdown ends. Calls more than three seconds early are ignored.
  'GET v3/video/seller/video/live/endBag': ({ mall, data }) => {
    const bag = bagOf(mall, data.bagId)
    if (bag && bag.endTime - 3000 <= mall.clock.now()) draw(mall, bag)
  },
}

interface BagCall { member_id: number, live_id: number, bag_id: number }

/** Reason why a viewer can't join the prize draw. `said`: the viewer's comments in the room. */
const refusalOf = (mall: Mall, bag: LuckyBag | undefined, member: Member | undefined, said: Set<string>) => {
  if (!bag || !member || bag.endTime < mall.clock.now()) return '福袋已结束'
  const { authorId } = mall.lives.find(({ liveId }) => liveId === bag.liveId)!
  if (bag.mustFollow && !isFan(mall, authorId, member)) return '请先关注主播'
  return bag.comment && !said.has(bag.comment) ? '请先发送评论' : ''
}

export const sockets = (mall: Mall) => mall.io.of('/live/').on('connection', (socket: Socket) => {
  const said = new Set<string>()
  socket.on('send_msg', ({ msg }: { msg: string }) => void said.add(msg))
  socket.on('is_cy', ({ bag_id }: BagCall) => socket.emit('cy_msg', bagOf(mall, bag_id)?.joined ?? []))
  socket.on('hit_bag', ({ member_id, bag_id }: BagCall) => {
    const bag = bagOf(mall, bag_id)
    const member = mall.members.find(({ memberId }) => memberId === Number(member_id))
    const refusal = refusalOf(mall, bag, member, said)
    if (refusal) return socket.emit('hit_bag_result', { bag_id, joined: 0, code: 255, msg: refusal })
    bag!.joined = [...new Set([...bag!.joined, member!.memberId])]
    return socket.emit('hit_bag_result', { bag_id, joined: 1, msg: '参与成功' })
  })
})

export const actions: Actions = {
  startBag: {
    label: '主播发福袋（follow 需关注，comment 需评论的内容，wins 0 无人中奖）',
    fields: { liveId: '1', seconds: '60', prizeType: '1', follow: '', comment: '', wins: '1' },
    run: (mall, { liveId, seconds, prizeType, follow, comment, wins }) => {
      const bag = luckyBag(Math.max(...mall.luckyBags.map(({ bagId }) => bagId)) + 1, Number(liveId), {
        prizeType: Number(prizeType) as LuckyBag['prizeType'],
        mustFollow: Boolean(follow),
        comment,
        isEmpty: wins === '0',
        endTime: mall.clock.now() + Number(seconds) * 1000,
      })
      mall.luckyBags.push(bag)
      liveRoom(mall, liveId!).emit('bag_msg', bagRow(bag))
      return bag.bagId
    },
  },
  drawBag: {
    label: '福袋立即开奖',
    fields: { liveId: '1' },
    run: (mall, { liveId }) => draw(mall, openBag(mall, Number(liveId)) ?? refuse('直播间没有福袋')),
  },
}
