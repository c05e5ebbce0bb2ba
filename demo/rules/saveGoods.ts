import { isAmong } from '@/api/codes/code'
import { EffectivePeriod, EffectiveType, GoodsKind, GoodsState } from '@/api/codes/goods'
import type { GoodsSaveBody, SkuRow } from '@/api/sellerGoods'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Goods, Product, ProductSheet, Spec, VerifyInfo } from '../records'
import { categories } from '../seed/categories'
import { freightTemplates } from '../seed/sellerGoods'

type Fields = Partial<Record<keyof SkuRow, unknown>> & { productId?: number }

const number = (value: unknown) => value === '' || value == null ? undefined : Number(value)

const sheetOf = (row: Fields): ProductSheet => ({
  costPrice: Number(row.costPrice),
  weight: number(row.weight) ?? 0,
  length: number(row.length) ?? 0,
  width: number(row.width) ?? 0,
  height: number(row.height) ?? 0,
  productStockWarning: number(row.productStockWarning),
  productCode: String(row.productCode ?? ''),
  barCode: String(row.barCode ?? ''),
})

const valueIdsOf = ({ specInfoList, specValueIds = '' }: SkuRow) =>
  specInfoList.length ? specInfoList.map(({ specValueId }) => Number(specValueId)) : specValueIds.split(',').filter(Boolean).map(Number)

/** Converts a row of the seller's form to a product. Existing products keep their ids, because carts and orders contain them. */
const productFrom = (goods: Goods, known: Product[], row: Fields, specValueIds: number[], isFresh: (id: number) => boolean): Product => {
  const old = known.find((product) => product.productId === row.productId)
    ?? known.find((product) => product.specValueIds.join() === specValueIds.join())
  let productId = old?.productId ?? goods.goodsId * 100 + 1
  while (!old && !isFresh(productId)) productId += 1
  return {
    ...old,
    productId,
    specValueIds,
    price: number(row.productPrice) ?? refuse('请填写价格'),
    marketPrice: number(row.marketPrice),
    stock: number(row.productStock) ?? refuse('请填写库存'),
    sheet: sheetOf(row),
  }
}

const specsOf = ({ specInfoList }: GoodsSaveBody): Spec[] => specInfoList.map(({ specId, specName, specValueList }) => ({
  specId: Number(specId),
  specName,
  values: specValueList.map(({ specValueId, specValue, imageList = [] }) => {
    const images = imageList.map(({ image }) => image)
    return { specValueId: Number(specValueId), specValue, ...images.length && { image: images[0], images } }
  }),
}))

const verifyOf = ({ verifyInfo, afterSaleService }: GoodsSaveBody): VerifyInfo | undefined => {
  if (!verifyInfo) return { isNeedVerify: 0, effectiveType: EffectiveType.Payment, effectivePeriod: EffectivePeriod.Unlimited, afterSaleService: Number(afterSaleService) as 0 | 1, isAutoRefund: 0 }
  const { effectiveStartTime, effectiveEndTime, ...codes } = verifyInfo
  return {
    ...Object.fromEntries(Object.entries(codes).map(([name, value]) => [name, number(value)])) as unknown as VerifyInfo,
    effectiveType: (number(codes.effectiveType) ?? 1) as VerifyInfo['effectiveType'],
    effectivePeriod: (number(codes.effectivePeriod) ?? 1) as VerifyInfo['effectivePeriod'],
    ...effectiveStartTime && effectiveEndTime && { effectiveStartTime, effectiveEndTime },
  }
}

/** Saves the seller's form. Goods that the mall has rejected or taken down go into review again. */
export const saveGoods = (mall: Mall, goods: Goods, body: GoodsSaveBody) => {
  const category = categories.find(({ categoryId, grade }) => grade === 3 && categoryId === Number(body.categoryId3)) ?? refuse('请选择商品分类')
  const isVirtual = Number(body.isVirtualGoods) === GoodsKind.Virtual
  const { attributeList, parameterGroup } = body.attributeAndParameter
  const template = freightTemplates.find(({ freightTemplateId }) => freightTemplateId === Number(body.freightId))
  const specs = specsOf(body)

  const known = [...goods.products, ...goods.sheet?.offProducts ?? []]
  const taken = new Set(known.map(({ productId }) => productId))
  const isFresh = (productId: number) => !taken.has(productId) && Boolean(taken.add(productId))
  const rows: (Fields & { specValueIds?: string })[] = specs.length ? body.productList : [body]
  const products = rows.map((row) => productFrom(goods, known, row, specs.length ? valueIdsOf(row as SkuRow) : [], isFresh))
  const isOff = (_: Product, index: number) => specs.length > 0 && Number(rows[index].state) === 0
  const defaultProduct = products[rows.findIndex(({ isDefault }) => Number(isDefault) === 1)]
  const offered = products.filter((product, index) => !isOff(product, index)).sort((one, other) => Number(other === defaultProduct) - Number(one === defaultProduct))
  if (!offered.length) refuse('请至少启用一个规格')

  const images = body.imageList.length ? body.imageList.map(({ image }) => image) : specs.flatMap(({ values }) => values[0]?.images ?? [])
  const isSuspect = isAmong(goods.state, GoodsState.InReview, GoodsState.TakenDown)
  Object.assign(goods, {
    categoryId: category.categoryId,
    motif: category.motif,
    isVirtual,
    goodsName: body.goodsName,
    goodsBrief: body.goodsBrief,
    brandId: number(body.brandId),
    parameters: [
      ...attributeList.map(({ attributeName, attributeValue }) => [attributeName, attributeValue]),
      ...(parameterGroup.parameterList ?? []).map(({ parameterName, parameterValue }) => [parameterName, parameterValue]),
    ] as Goods['parameters'],
    freight: template?.fee ?? number(body.freightFee) ?? (isVirtual ? 0 : goods.freight),
    innerLabelIds: body.storeInnerLabelList.map(({ innerLabelId }) => Number(innerLabelId)),
    virtualSales: number(body.virtualSales),
    verify: isVirtual ? verifyOf(body) : undefined,
    reserve: body.reserveInfoList.map((field, index) => ({ ...field, reserveInfoId: index + 1, reserveType: Number(field.reserveType) as 1 })),
    specs,
    products: offered,
    images,
    video: body.goodsVideo,
    details: body.goodsDetails,
    state: isSuspect ? 2 : body.sellNow === 'true' ? 3 : 4,
    onlineTime: mall.clock.now(),
    sheet: {
      ...goods.sheet,
      auditState: isSuspect ? 2 : undefined,
      reason: undefined,
      comment: undefined,
      freightId: template?.freightTemplateId,
      isVatInvoice: body.isVatInvoice === '1',
      isNotRecommended: body.storeIsRecommend === '0',
      labelIds: body.goodsLabelList.map(({ goodsLabelId }) => Number(goodsLabelId)),
      templateIds: [number(body.relatedTemplateIdTop), number(body.relatedTemplateIdBottom)],
      parameterGroup: parameterGroup.groupId && {
        groupId: Number(parameterGroup.groupId),
        values: (parameterGroup.parameterList ?? []).map(({ parameterId, parameterValue }) => ({ parameterId: Number(parameterId), parameterValue })),
      },
      offProducts: products.filter(isOff),
    },
  } satisfies Partial<Record<keyof Goods, unknown>>)
  return isSuspect ? '已提交审核' : '发布成功'
}
