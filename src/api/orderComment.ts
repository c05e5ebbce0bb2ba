import type { Id } from '@/api/goods'
import { act } from '@/utils/request'

/** A buyer's review of an order; scores from 1 to 5. */
export interface OrderComment {
  orderSn: string
  description: number
  deliverSpeed: number
  serviceAttitude: number
  /** `image` holds the paths of the pictures, joined by commas. */
  goodsCommentInfoList: { orderProductId: Id, goodsId: Id, productId: Id, score: number, content: string, image: string }[]
}

export const addOrderComment = (data: OrderComment) =>
  act({ url: 'v3/business/front/orderComment/addOrderComment', header: { 'Content-Type': 'application/json' }, data })
