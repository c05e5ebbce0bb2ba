import { ShopType } from '@/api/codes/goods'
import type { Context } from '../answer'
import type { Mall } from '../mall'
import type { Goods, Product, Store } from '../records'
import { brands } from '../seed/categories'
import { limitsOf } from './limits'
import { activityOf, stockOf } from './prices'
import { templateTexts } from './sellerGoods'
import { decideSpecs, specText } from './specs'
import { storeOf } from './stores'

const escapes: Record<string, string> = { '<': '&lt;', '>': '&gt;', '"': '&quot;', '&': '&amp;' }
/** Rich text as the app expects it: escaped HTML with absolute picture URLs. */
export const richText = (html: string, origin: string) =>
  html.replaceAll('src="/', `src="${origin}/`).replace(/[<>"&]/g, (mark) => escapes[mark])

/** A product in the format of the product page. */
export const productInfo = (mall: Mall, goods: Goods, product: Product) => {
  const activity = activityOf(mall, goods)
  const { image, images } = goods.specs.flatMap(({ values }) => values).find((value) => value.image && product.specValueIds.includes(value.specValueId)) ?? {}
  const goodsPics = images ?? (image ? [image, ...goods.images.filter((picture) => picture !== image)] : goods.images)
  const text = specText(goods, product)
  return {
    productId: product.productId,
    productPrice: product.price,
    marketPrice: product.marketPrice,
    superPrice: product.superPrice,
    productStock: stockOf(mall, product),
    goodsPics,
    productImage: goodsPics[0],
    mainImage: goodsPics[0],
    getSpecValues: text,
    specValues: text,
    ...activity && { promotionId: activity.promotionId, promotionType: activity.promotionType },
  }
}

export const shareLink = (origin: string, { goodsId }: Goods, { productId }: Product, { shopType }: Store) =>
  `${origin}/standard/product/detail?productId=${productId}&goodsId=${goodsId}${shopType === ShopType.SameCity ? '&shopType=2' : ''}`

const services = [
  { labelName: '正品保障', description: '假一赔十，平台担保。' },
  { labelName: '七天无理由退换', description: '签收后七天内，商品完好可申请退换。' },
  { labelName: '极速退款', description: '信用良好的买家提交退货后立即退款。' },
  { labelName: '运费险', description: '退换货时由保险赔付首重运费。' },
]

/** All data of a product page, for the chosen product. */
export const goodsDetail = ({ mall, origin, visitor }: Context, goods: Goods, product: Product) => {
  const store = storeOf(mall, goods.storeId)
  const ids = goods.products.map((row) => row.productId)
  const layouts = templateTexts(goods, store).map((text) => text && richText(text, origin))
  return {
    goodsId: goods.goodsId,
    storeId: store.storeId,
    shopType: store.shopType,
    goodsName: goods.goodsName,
    goodsBrief: goods.goodsBrief,
    brandName: brands.find((row) => row.brandId === goods.brandId)?.brandName ?? '',
    goodsParameterList: goods.parameters.map(([parameterName, parameterValue]) => ({ parameterName, parameterValue })),
    goodsVideo: goods.video ?? '',
    topTemplateContent: layouts[0],
    goodsDetails: richText(goods.details, origin),
    bottomTemplateContent: layouts[1],
    serviceLabels: goods.isVirtual ? [] : services,
    // Some pages read these fields from the top level instead of `verifyInfo`.
    ...goods.verify,
    verifyInfo: goods.verify ?? {},
    ...limitsOf(mall, goods, visitor),

    state: goods.state,
    sales: goods.sales + (goods.virtualSales ?? 0),
    followGoods: mall.followedGoods.some((row) => row.memberId === visitor?.memberId && ids.includes(row.id)),
    shareLink: shareLink(origin, goods, product, store),
    shareImage: goods.images[0],
    isVirtualGoods: goods.isVirtual ? 2 : 1,
    // Virtual goods: services of same-city stores are used in the store (pickup), all others need no delivery.
    deliveryMethod: !goods.isVirtual ? store.deliveryMethods.join(',') : store.shopType === ShopType.SameCity ? '2' : '',
    storeInf: {
      storeId: store.storeId,
      storeName: store.storeName,
      storeLogo: `/images/store/${store.motif}.png`,
      isOwnStore: store.isOwnStore ? 1 : 2,
      followNumber: store.followNumber,
      descriptionScore: store.scores.description,
      serviceScore: store.scores.service,
      deliverScore: store.scores.deliver,
    },
    superPrice: product.superPrice,
    goodsStock: goods.products.reduce((sum, row) => sum + row.stock, 0),
    defaultProduct: productInfo(mall, goods, product),
    specs: decideSpecs(goods, product.specValueIds).specs,
    effectSpecValueIds: product.specValueIds.join(','),
  }
}
