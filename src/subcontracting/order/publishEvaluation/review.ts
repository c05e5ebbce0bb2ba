import type { OrderProduct } from '@/api/business'
import type { OrderComment } from '@/api/orderComment'
import type { UploadedFile } from '@/utils/common'

/** The buyer's review of one line of the order. */
export interface Review {
  product: OrderProduct
  score: number
  content: string
  pictures: UploadedFile[]
}
export type StoreScores = Pick<OrderComment, 'description' | 'deliverSpeed' | 'serviceAttitude'>

/** Labels for one to five stars. */
export const goodsWords = ['非常差', '差', '一般', '好', '非常好']
export const storeWords = ['差评', '中评', '中评', '好评', '好评']

export const newReview = (product: OrderProduct): Review => ({ product, score: 5, content: '', pictures: [] })

export const commentOf = (orderSn: string, scores: StoreScores, reviews: Review[]): OrderComment => ({
  ...scores,
  orderSn,
  goodsCommentInfoList: reviews.map(({ product: { orderProductId, goodsId, productId }, score, content, pictures }) =>
    ({ orderProductId, goodsId, productId, score, content, image: pictures.map(({ path }) => path).join() })),
})
