import { GoodsState } from '@/api/codes/goods'
import type { SellerGoodsInfo, SellerGoodsRow } from '@/api/sellerGoods'
import type { Mall } from '../mall'
import type { Goods, Product, ProductSheet, Store } from '../records'
import { brands, categories, pathOf, topOf } from '../seed/categories'
import { goodsLabels, parameterGroups, relatedTemplates } from '../seed/sellerGoods'
import { storeOf } from './stores'

/** An attribute that sellers can set for goods of a category. */
export interface Attribute { attributeId: number, attributeName: string, isShow: number, attributeValueList: { valueId: number, attributeValue: string }[] }

/** Attributes of each top category, collected from its goods. */
export const attributesByTop = (goods: Goods[]): Map<number, Attribute[]> => new Map(categories.filter(({ grade }) => grade === 1).map((top) => {
  const pairs = goods.filter((row) => topOf(row) === top).flatMap(({ parameters }) => parameters)
  const names = [...new Set(pairs.map(([name]) => name))]
  return [top.categoryId, names.map((attributeName, index) => {
    const attributeId = top.categoryId + index + 1
    const values = [...new Set(pairs.filter(([name]) => name === attributeName).map(([, value]) => value))]
    return {
      attributeId,
      attributeName,
      isShow: 1,
      attributeValueList: values.map((attributeValue, place) => ({ valueId: attributeId * 100 + place, attributeValue })),
    }
  })]
}))

const reasonsOf = ({ state, sheet: { reason = '', comment = '' } = {} }: Goods) =>
  state === GoodsState.TakenDown ? { offlineReason: reason, offlineComment: comment } : { auditReason: reason, auditComment: comment }

export const sellerRow = (goods: Goods): SellerGoodsRow & { productId: number } => ({
  goodsId: goods.goodsId,
  productId: goods.products[0].productId,
  goodsName: goods.goodsName,
  mainImage: goods.images[0],
  goodsPrice: goods.products[0].price,
  goodsStock: goods.products.reduce((sum, { stock }) => sum + stock, 0),
  isVirtualGoods: goods.isVirtual ? 2 : 1,
  goodsSource: goods.sheet?.source ?? 0,
  isLock: goods.sheet?.isLocked ? 1 : 0,
  ...reasonsOf(goods),
})

/** Default data for products that no seller has edited yet. */
const plainSheet = ({ price, productId }: Product): ProductSheet =>
  ({ costPrice: +(price * 0.6).toFixed(2), weight: 0.5, length: 20, width: 12, height: 6, productCode: `LM${productId}`, barCode: '' })

const productFields = (product: Product) => {
  const { productStockWarning = 0, ...sheet } = product.sheet ?? plainSheet(product)
  return { marketPrice: product.marketPrice ?? '', productPrice: product.price, productStock: product.stock, productStockWarning, ...sheet }
}

const effectiveTexts = { 1: '付款完成之后立即生效', 2: '付款完成后次日生效', 3: '付款完成后{}小时后生效' }
const periodTexts = { 1: '生效后长期有效', 2: '生效当天有效', 3: '生效后{}天内有效', 4: '固定有效时长' }

/** Goods in the format of the seller's edit page. */
export const goodsInfo = (mall: Mall, goods: Goods, origin: string): SellerGoodsInfo => {
  const { sheet = {}, verify, specs, products, reserve = [] } = goods
  const path = pathOf(goods)
  const store = storeOf(mall, goods.storeId)
  const attributes = mall.goodsAttributes.get(topOf(goods).categoryId) ?? []
  const group = parameterGroups.find(({ groupId }) => groupId === sheet.parameterGroup?.groupId)
  const stored = (image: string) => ({ image, imageUrl: origin + image })
  return {
    goodsSource: sheet.source ?? 0,
    supplierGoodsId: sheet.supplierGoodsId,
    categoryId1: path[0].categoryId,
    categoryId2: path[1].categoryId,
    categoryId3: path[2].categoryId,
    categoryPath: path.map(({ categoryName }) => categoryName).join('->'),
    attributeList: attributes.flatMap(({ attributeId, attributeName, attributeValueList }) => attributeValueList
      .filter(({ attributeValue }) => goods.parameters.some(([name, value]) => name === attributeName && value === attributeValue))
      .map(({ valueId, attributeValue }) => ({ attributeId, attributeValueId: valueId, attributeValue }))),
    parameterGroup: group && { groupId: group.groupId, groupName: group.groupName, parameterList: sheet.parameterGroup!.values },
    isVirtualGoods: goods.isVirtual ? 2 : 1,
    goodsName: goods.goodsName,
    goodsBrief: goods.goodsBrief,
    brandId: goods.brandId,
    brandName: brands.find(({ brandId }) => brandId === goods.brandId)?.brandName,
    freightId: sheet.freightId,
    freightFee: goods.freight,
    isVatInvoice: sheet.isVatInvoice ? 1 : 0,
    storeInnerLabelList: store.labels.flatMap((label) => [
      { ...label, innerLabelPath: label.innerLabelName },
      ...(label.children ?? []).map((child) => ({ ...child, innerLabelPath: `${label.innerLabelName}->${child.innerLabelName}` })),
    ]).filter(({ innerLabelId }) => goods.innerLabelIds.includes(innerLabelId)).map(({ innerLabelId, innerLabelPath }) => ({ innerLabelId, innerLabelPath })),
    goodsLabelList: goodsLabels.filter(({ labelId }) => sheet.labelIds?.includes(labelId)),
    reserveList: reserve.map(({ reserveName, reserveType, isRequired }) => ({ reserveName, reserveType, isRequired })),
    virtualSales: goods.virtualSales ?? 0,
    storeIsRecommend: sheet.isNotRecommended ? 0 : 1,
    afterSaleService: verify?.afterSaleService ?? 1,
    verifyInfo: verify && {
      ...verify,
      effectiveTypeValue: effectiveTexts[verify.effectiveType].replace('{}', String(verify.effectiveHour)),
      effectivePeriodValue: periodTexts[verify.effectivePeriod].replace('{}', String(verify.effectiveDay)),
    },
    specInfoList: specs.map(({ specId, specName, values }) => ({
      specId,
      specName,
      specValueList: values.map(({ specValueId, specValue, image, images = image ? [image] : [] }) => ({ specValueId, specValue, imageList: images.map(stored) })),
    })),
    ...specs.length
      ? {
          productList: [...products, ...sheet.offProducts ?? []].map((product, index) => ({
            ...productFields(product), productId: product.productId, specInfoList: [], specValueIds: product.specValueIds.join(','), state: products.includes(product) ? 1 : 0, isDefault: index ? 0 : 1,
          })),
        }
      : productFields(products[0]),
    imageList: goods.images.map(stored),
    goodsVideo: goods.video,
    goodsVideoUrl: goods.video && origin + goods.video,
    goodsDetails: goods.details.replaceAll('src="/', `src="${origin}/`),
    relatedTemplateIdTop: sheet.templateIds?.[0] ?? '',
    relatedTemplateIdBottom: sheet.templateIds?.[1] ?? '',
  }
}

const ownLayouts = ['自营商品，次日送达', '感谢选购，有问题请联系客服'].map((text) => `<p style="text-align:center">${text}</p>`)

/** HTML above and below the goods' description: chosen by the store, or the mall's default for its own stores. */
export const templateTexts = ({ sheet }: Goods, { isOwnStore }: Store) => [0, 1].map((place) =>
  relatedTemplates.find(({ templateId }) => templateId === sheet?.templateIds?.[place])?.content ?? (isOwnStore ? ownLayouts[place] : undefined))
