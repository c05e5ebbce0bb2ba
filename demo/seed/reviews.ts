import type { Goods, Rank, Review } from '../records'
import { categories, topOf } from './categories'
import { specialGoods } from './specialGoods'

const { withReviews, withoutReviews, presaleDeposit, presaleFull } = specialGoods
/** Number of reviews of some goods, by id. Presale goods have none, because nobody has received them yet. */
const counts: Record<number, number> = { [withReviews.goodsId]: 45, [withoutReviews.goodsId]: 0, [presaleDeposit.goodsId]: 0, [presaleFull.goodsId]: 0 }

const names = ['小鱼儿', '江南雨', 'Miss Chen', '陈师傅', '木子李', '芒果布丁', '大橙子', '晴天娃娃', '路过的猫', '老王']
type Opinion = [score: number, text: string, reply?: string]
const praise: Opinion[] = [
  [5, '包装很用心，和图片一样，家里人都喜欢。'],
  [5, '第二次买了，质量稳定，发货也快。'],
  [4, '整体不错，就是快递慢了一天。', '非常抱歉给您带来不便，已联系快递核实，感谢支持！'],
  [5, ''],
  [5, '细节做得好，客服也很耐心，推荐。'],
  [4, '性价比高，日常够用。'],
]
const opinions: Opinion[] = [
  ...praise, ...praise, ...praise,
  [3, ''],
  [2, '颜色和想象的有差别。', '您好，可在七天内无理由退换，客服已私信您。'],
  [1, ''],
]
const day = 86_400_000

/** Reviews with and without pictures, text and a reply from the store. */
const reviewsOf = ({ goodsId, products, specs, images }: Goods, count: number, now: number): Review[] =>
  Array.from({ length: count }, (_, index) => {
    const [score, content, replyContent = ''] = opinions[(index + goodsId) % opinions.length]
    const { productId, specValueIds } = products[index % products.length]
    const photo = specs.flatMap(({ values }) => values).find(({ specValueId, image }) => image && specValueIds.includes(specValueId))?.image ?? images[0]
    return {
      reviewId: goodsId * 100 + index,
      productId,
      memberName: names[(index + goodsId) % names.length],
      memberAvatar: `/images/avatar/${index % 8 + 1}.png`,
      score,
      content,
      // Pictures of the same product that differ from the store's pictures.
      images: index % 3 ? [] : [4, 5].slice(index % 2).map((more) => photo.replace(/\d/, String((goodsId + more) % 6 + 1))),
      createTime: now - (index + 1) * day * 0.7,
      replyContent,
    }
  })

export const seedReviews = (goods: Goods[], now: number): Review[] => goods.flatMap((row) => reviewsOf(row, counts[row.goodsId] ?? (row.sales && row.goodsId % 4), now))

/** Two rankings for each top category: by sales and by reviews. */
export const seedRanks = (goods: Goods[], reviews: Review[]): Rank[] => categories.filter((row) => row.grade === 1 && row.shopType === 1).flatMap((top, index) => {
  const inside = goods.filter((row) => row.state === 3 && row.sales && topOf(row) === top).sort((a, b) => b.sales - a.sales)
  if (!inside.length) return []
  const praiseOf = ({ products }: Goods) => reviews.reduce((sum, { productId, score }) => products.some((row) => row.productId === productId) ? sum + score - 3 : sum, 0)
  const rank = (typeId: number, typeName: string, rows: Goods[]): Rank => ({
    rankId: 600 + index * 2 + typeId,
    rankName: `${top.categoryName}${typeName}`,
    typeId,
    typeName,
    categoryId: top.categoryId,
    description: typeId === 1 ? '按近三十天销量排名' : '按好评率与复购率排名',
    goodsIds: rows.slice(0, 10).map((row) => row.goodsId),
  })
  return [rank(1, '热卖榜', inside), rank(2, '好评榜', [...inside].sort((a, b) => praiseOf(b) - praiseOf(a)))]
})
