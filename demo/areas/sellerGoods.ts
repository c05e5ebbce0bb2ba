import { GoodsKind, GoodsState } from '@/api/codes/goods'
import type { GoodsSaveBody } from '@/api/sellerGoods'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Goods } from '../records'
import { saveGoods } from '../rules/saveGoods'
import { attributesByTop, goodsInfo, sellerRow, type Attribute } from '../rules/sellerGoods'
import { storeOf } from '../rules/stores'
import { brands, categories, shelvesOf, topOf } from '../seed/categories'
import { freightTemplates, goodsLabels, parameterGroups, relatedTemplates, sellerGoods, storeGrades, supplierFreights } from '../seed/sellerGoods'
import { isAllowed, ownStore } from './seller'

interface CatalogueSpec { specId: number, specName: string, state: number, valueList: { specValueId: number, specValue: string }[] }

declare module '../mall' {
  interface Mall {
    /** Attributes that goods can have, by top category. */
    goodsAttributes: Map<number, Attribute[]>
    /** Specs (properties such as colour) that stores can use. `deletedSpec` is missing, although some goods still have it. */
    specCatalogue: CatalogueSpec[]
  }
}

const deletedSpec = '面值'

const catalogueOf = (goods: Goods[]): CatalogueSpec[] => {
  const found = new Map<number, CatalogueSpec>()
  for (const { specId, specName, values } of goods.flatMap(({ specs }) => specs)) {
    const spec = found.get(specId) ?? { specId, specName, state: 1, valueList: [] }
    found.set(specId, spec)
    const fresh = values.filter(({ specValueId }) => spec.valueList.every((value) => value.specValueId !== specValueId))
    spec.valueList.push(...fresh.map(({ specValueId, specValue }) => ({ specValueId, specValue })))
  }
  return [...found.values()].filter(({ specName }) => specName !== deletedSpec)
}

export const seed = (mall: Mall) => {
  mall.goods.push(...structuredClone(sellerGoods).map((row) => ({ ...row, innerLabelIds: shelvesOf(row, storeOf(mall, row.storeId)) })))
  mall.goodsAttributes = attributesByTop(mall.goods)
  mall.specCatalogue = catalogueOf(mall.goods)
}

const managedStore = (context: Context) => isAllowed(context.seller, 'goods', 'goods_list') ? ownStore(context) : refuse('您没有商品管理权限')
const ownGoods = (context: Context) => {
  const { storeId } = managedStore(context)
  return context.mall.goods.filter((goods) => goods.storeId === storeId && !goods.isDeleted)
}
const ownOne = (context: Context, goodsId: unknown) => ownGoods(context).find((goods) => goods.goodsId === Number(goodsId)) ?? refuse('商品不存在或已删除')

/** Lists the store's goods. This needs no permission for goods, because the staff in the chat use the list, too. */
const list = (context: Context) => {
  const { mall, seller, data: { state, auditState, keyword = '', isVirtualGoods, StoreCategoryId, ...page } } = context
  const found = mall.goods.filter((goods) => {
    const label = mall.stores.flatMap(({ labels }) => labels).find(({ innerLabelId }) => innerLabelId === Number(StoreCategoryId))
    const labelIds = [Number(StoreCategoryId), ...(label?.children ?? []).map(({ innerLabelId }) => innerLabelId)]
    const codes = goods.products.flatMap(({ productId, sheet }) => sheet ? [sheet.productCode, sheet.barCode] : [`LM${productId}`])
    return goods.storeId === seller.storeId && !goods.isDeleted
      && (!state || goods.state === Number(state))
      && (!auditState || (goods.sheet?.auditState ?? 2) === Number(auditState))
      && [goods.goodsName, ...codes].some((text) => text.toLowerCase().includes(keyword.toLowerCase()))
      && (!isVirtualGoods || goods.isVirtual === (Number(isVirtualGoods) === GoodsKind.Virtual))
      && (!StoreCategoryId || goods.innerLabelIds.some((id) => labelIds.includes(id)))
  })
  return paged(found.sort((one, other) => other.onlineTime - one.onlineTime), page, sellerRow)
}

const change = (text: string, mayBe: (goods: Goods) => boolean, changes: Partial<Goods>) => (context: Context) => {
  const goods = context.data.goodsIds.split(',').map((id) => ownOne(context, id))
  if (goods.some(({ sheet }) => sheet?.isLocked)) refuse('商品已锁定，暂时不能操作')
  if (!goods.every(mayBe)) refuse('商品状态已变化，请刷新后重试')
  for (const row of goods) Object.assign(row, changes)
  return told(text)
}

const save = (context: Context) => {
  const { mall, json } = context
  const body = json as GoodsSaveBody
  const { storeId } = managedStore(context)
  if (body.goodsId) return told(saveGoods(mall, ownOne(context, body.goodsId), body))
  const goodsId = Math.max(...mall.goods.map((row) => row.goodsId)) + 1
  const goods = { goodsId, storeId, products: [], state: GoodsState.OnSale, sales: 0, freight: 0 } as unknown as Goods
  const text = saveGoods(mall, goods, body)
  mall.goods.push(goods)
  return told(text)
}

/** One level of the category tree, for the store's shop type. */
const categoryLevel = (context: Context) => {
  const { shopType } = managedStore(context)
  const parent = Number(context.data.grade) === 1 ? 0 : Number(context.data.categoryId)
  return categories
    .filter((row) => row.shopType === shopType && row.pid === parent)
    .map(({ categoryId, categoryName, grade }) => ({ categoryId, categoryName, grade, children: [] }))
}

/** Next free id, greater than `above`. */
const nextId = (ids: number[], above: number) => Math.max(above, ...ids) + 1

export const endpoints: Endpoints = {
  'GET v3/goods/seller/goods/list': list,
  'POST v3/goods/seller/goods/deleteGoods': change('删除成功', () => true, { state: GoodsState.InWarehouse, isDeleted: true }),
  'POST v3/goods/seller/goods/lockup': change('下架成功', ({ state }) => state === GoodsState.OnSale, { state: GoodsState.InWarehouse }),
  'POST v3/goods/seller/goods/upperShelf': change('上架成功', ({ state }) => state === GoodsState.InWarehouse, { state: GoodsState.OnSale }),

  'GET v3/goods/seller/goods/getGoodsInfo': (context) => goodsInfo(context.mall, ownOne(context, context.data.goodsId), context.origin),
  'POST v3/goods/seller/goods/add': save,
  'POST v3/goods/seller/goods/update': save,
  'GET v3/goods/seller/goods/supplier/getFreightInfo': ({ data }) => supplierFreights[data.supplierGoodsId] ?? refuse('供应商商品不存在'),

  'GET v3/goods/seller/goodsCategory/list': categoryLevel,
  'GET v3/goods/seller/goodsAttribute/listByCategoryId': ({ mall, data }) => ({
    goodsAttributeList: mall.goodsAttributes.get(topOf({ categoryId: Number(data.categoryId) }).categoryId) ?? [],
    goodsBrandList: brands.map(({ brandId, brandName }) => ({ brandId, brandName })),
  }),
  'GET v3/goods/seller/goodsParameterGroup/canUseList': ({ data }) => paged(parameterGroups, data, ({ groupId, groupName }) => ({ groupId, groupName })),
  'GET v3/goods/seller/goodsParameter/canUseList': ({ data }) => paged(parameterGroups.find(({ groupId }) => groupId === Number(data.groupId))?.parameters ?? [], data),
  'GET v3/goods/seller/goodsFreightTemplate/list': ({ data }) => paged(freightTemplates, data),
  'GET v3/goods/seller/goodsLabel/list': ({ data }) => paged(goodsLabels, data),
  'GET v3/goods/seller/goodsRelatedTemplate/list': ({ data }) => paged(relatedTemplates, data),

  'GET v3/goods/seller/goodsSpec/list': ({ mall, data }) => paged(mall.specCatalogue, data),
  'POST v3/goods/seller/goodsSpec/add': ({ mall, data }) => {
    if (mall.specCatalogue.some(({ specName }) => specName === data.specName)) refuse('规格名已存在')
    const specId = nextId(mall.specCatalogue.map((spec) => spec.specId), 100)
    mall.specCatalogue.push({ specId, specName: data.specName, state: 1, valueList: [] })
    return specId
  },
  'POST v3/goods/seller/goodsSpec/addSpecValue': ({ mall, data }) => {
    const { valueList } = mall.specCatalogue.find(({ specId }) => specId === Number(data.specId)) ?? refuse('规格不存在')
    const specValueId = nextId(valueList.map((value) => value.specValueId), Number(data.specId) * 100)
    valueList.push({ specValueId, specValue: data.specValues })
    return specValueId
  },

  'GET v3/seller/seller/storeCategory/list': ({ mall, seller }) => mall.stores.find(({ storeId }) => storeId === seller.storeId)?.labels ?? [],
  'GET v3/seller/seller/storeGrade/list': ({ data }) => paged(storeGrades, data),
}
