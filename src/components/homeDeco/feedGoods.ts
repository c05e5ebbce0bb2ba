import type { GoodsRow } from '@/api/goods'
import { rowsOf, type DecoBlock } from '@/utils/decoPage'
import type { RecommendBlock } from './recommendBlock'

const step = 10

/** Adds long lists of recommended goods in steps of ten, so that the page shows at once. The returned function stops this. */
export const feedGoods = (blocks: DecoBlock[]) => {
  const recommended = blocks.filter(({ type }) => type === 'tuijianshangpin') as RecommendBlock[]
  const timers = recommended.map((block) => {
    const goods = rowsOf<GoodsRow>(block.data?.info)
    if (goods.length <= step) return undefined
    block.data!.info = []
    const timer = setInterval(() => {
      const { length } = block.data!.info!
      block.data!.info = goods.slice(0, length + step)
      if (length + step >= goods.length) clearInterval(timer)
    }, 100)
    return timer
  })
  return () => timers.forEach((timer) => clearInterval(timer))
}
