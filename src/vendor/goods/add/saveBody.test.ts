import { expect, test } from 'vitest'
import type { GoodsSaveBody, SellerGoodsInfo, SkuRow } from '@/api/sellerGoods'
import { choose, fillForm, takeSpecs } from './fillForm'
import { createForm, type GoodsForm } from './goodsForm'
import { withPresentStock } from './presentStock'
import { saveBody } from './saveBody'

const image = { image: '/a.png', imageUrl: 'http://mall/a.png' }
const saved: SellerGoodsInfo = {
  goodsSource: 0,
  categoryId1: 1,
  categoryId2: 11,
  categoryId3: 111,
  categoryPath: '服饰->女装->连衣裙',
  isVirtualGoods: 1,
  goodsName: '碎花裙',
  goodsBrief: '',
  brandId: 7,
  brandName: '朵栖',
  freightFee: 0,
  imageList: [image, { image: '/b.png', imageUrl: 'http://mall/b.png' }],
  productPrice: 12.5,
  costPrice: 8,
  productStock: 3,
  goodsDetails: '<p>好看</p>',
}
const service: SellerGoodsInfo = {
  ...saved,
  isVirtualGoods: 2,
  afterSaleService: 1,
  reserveList: [{ reserveName: '手机', reserveType: 1, isRequired: 0 }],
  verifyInfo: {
    isNeedVerify: 1, effectiveType: 3, effectiveTypeValue: '付款完成后2小时后生效', effectiveHour: 2, effectivePeriod: 4, effectiveStartTime: '2095-01-01 00:00:00', effectiveEndTime: '2095-12-31 23:59:59', isAutoRefund: 0,
  },
}
const withSpecs: SellerGoodsInfo = {
  ...saved,
  productPrice: undefined,
  specInfoList: [
    { specId: 1, specName: '颜色', specValueList: [{ specValueId: 11, specValue: '红', imageList: [image] }] },
    { specId: 2, specName: '尺码', specValueList: [{ specValueId: 21, specValue: 'S' }] },
  ],
  productList: [{
    marketPrice: '', productPrice: 12.5, costPrice: 8, productStock: 3, weight: 1, length: 1, width: 1, height: 1, productStockWarning: '', productCode: '', barCode: '', state: 1, isDefault: 1, specInfoList: [], specValueIds: '11,21',
  }],
}

const formOf = (info: SellerGoodsInfo, isSameCity = false) => {
  const form = createForm()
  fillForm(form, info, isSameCity)
  return form
}
const bodyOf = (info: SellerGoodsInfo, isSameCity = false, change: (form: GoodsForm) => void = () => {}) => {
  const form = formOf(info, isSameCity)
  change(form)
  return saveBody(form, isSameCity, '5')
}

test('saves goods as they were loaded', () => {
  expect(bodyOf(saved)).toMatchObject({
    goodsId: '5',
    categoryId3: 111,
    isVirtualGoods: '1',
    goodsName: '碎花裙',
    brandId: '7',
    freightFee: '0.00',
    productPrice: '12.50',
    productStock: '3',
    sellNow: 'true',
    imageList: [{ image: '/a.png', isMain: 1 }, { image: '/b.png', isMain: 2 }],
    goodsDetails: '<p>好看</p>',
    productList: [],
  })
})

test('saves existing choices even if their lists failed to load', () => {
  const chosen = {
    freightId: 3, storeInnerLabelList: [{ innerLabelId: 21, innerLabelPath: '女装->裙子' }], goodsLabelList: [{ labelId: 4, labelName: '新品' }], relatedTemplateIdTop: 5, relatedTemplateIdBottom: 6,
  }
  expect(bodyOf({ ...saved, ...chosen })).toMatchObject({
    freightId: '3',
    storeInnerLabelList: [{ innerLabelId: '21', goodsLabelName: '女装' }],
    goodsLabelList: [{ goodsLabelId: '4', goodsLabelName: '新品' }],
    relatedTemplateIdTop: '5',
    relatedTemplateIdBottom: '6',
  })
})

test.each<[string, SellerGoodsInfo, boolean, string[], string[]]>([
  ['physical', saved, false, ['freightFee'], ['freightId', 'freightType', 'afterSaleService', 'verifyInfo', 'isNeedVerify']],
  ['physical, of a same-city store', saved, true, ['freightFee', 'isNeedVerify', 'isAutoRefund'], ['verifyInfo']],
  ['virtual', service, false, ['afterSaleService'], ['freightFee', 'freightId', 'verifyInfo', 'isNeedVerify']],
  ['with specs', withSpecs, false, [], ['productPrice', 'productStock']],
])('goods that are %s send only the fields that apply to them', (_, info, isSameCity, there, absent) => {
  const body = Object.keys(bodyOf(info, isSameCity))
  expect(body).toEqual(expect.arrayContaining(there))
  expect(body.filter((field) => absent.includes(field))).toEqual([])
})

test('a service contains its rules for redemption', () => {
  const { verifyInfo, reserveInfoList } = bodyOf(service, true)
  expect(verifyInfo).toEqual({
    isNeedVerify: '1', effectiveType: '3', effectiveHour: '2', effectivePeriod: '4', effectiveDay: null, effectiveStartTime: '2095-01-01 00:00:00', effectiveEndTime: '2095-12-31 23:59:59', isAutoRefund: '0', afterSaleService: '1',
  })
  expect(reserveInfoList).toEqual([{ reserveName: '手机', reserveType: 1, isRequired: 0 }])
  expect(bodyOf(service, true, (form) => void (form.isNeedVerify.value = '0'))).toMatchObject({
    verifyInfo: { isNeedVerify: '0', effectiveType: null, effectiveHour: null, effectiveStartTime: null, afterSaleService: '1' },
    effectiveType: '3',
  })
})

test('specs contain the pictures of their values, and rows keep their numbers', () => {
  const { specInfoList, imageList, productList } = bodyOf(withSpecs)
  expect(specInfoList.map(({ isMainSpec, specValueList }) => [isMainSpec, specValueList[0]?.imageList])).toEqual([[1, [{ image: '/a.png', isMain: 1 }]], [2, undefined]])
  expect(imageList).toEqual([])
  expect(productList).toMatchObject([{ specValueIds: '11,21', specInfoList: [], productPrice: 12.5 }])
})

test('goods that are sold out, or one of their colours, can be saved again', () => {
  expect(bodyOf({ ...saved, productStock: 0 })).toMatchObject({ productStock: '0' })
  expect(bodyOf({ ...withSpecs, productList: [{ ...withSpecs.productList![0]!, productStock: 0 }] })).toMatchObject({ productList: [{ productStock: '0' }] })
})

test('without specs, goods have their own price and pictures', () => {
  expect(() => bodyOf(withSpecs, false, (form) => void (form.specState.value = false))).toThrow('价格不能为空')
})

test.each<[string, SellerGoodsInfo, (form: GoodsForm) => void]>([
  ['请选择商品的三级分类', saved, (form) => {
    form.categoryName.value.pop()
    form.goodsName.value = ''
  }],
  ['商品名称不能为空', saved, (form) => void (form.goodsName.value = '')],
  ['固定运费不能为空', saved, (form) => void (form.freightFee.value = '')],
  ['运费模板不能为空', saved, (form) => void (form.freightType.value = 'template')],
  ['售后服务不能为空', { ...service, afterSaleService: undefined }, () => {}],
  ['价格不能为空', { ...saved, productPrice: 0 }, () => {}],
  ['至少上传一张商品图片', { ...saved, imageList: [] }, () => {}],
  ['请设置商品规格数据', saved, (form) => void (form.specState.value = true)],
  ['请上传【红】规格的商品图片', withSpecs, (form) => void (form.specImages[0]!.value = [])],
  ['商品【红/S】的成本价不能为空', { ...withSpecs, productList: [{ ...withSpecs.productList![0]!, costPrice: 0 }] }, () => {}],
])('says %s', (fault, info, change) => {
  expect(() => bodyOf(info, false, change)).toThrow(fault)
})

test('a service whose dates are over needs new ones', () => {
  expect(() => bodyOf({ ...service, verifyInfo: { ...service.verifyInfo, effectiveEndTime: '2025-12-31 23:59:59' } }, true)).toThrow('有效期不能为空')
})

test('changed specs keep the pictures of their values', () => {
  const form = formOf(withSpecs)
  const draft = structuredClone(JSON.parse(JSON.stringify(form.specValue.value)))
  draft.specList[0].selectValue.push({ specValueId: 12, specValue: '蓝' })
  takeSpecs(form, draft)
  expect(form.specImages.map(({ label, value }) => [label, value.length])).toEqual([['红', 1], ['蓝', 0]])
})

test('drops a choice that the mall no longer offers', () => {
  const { freightId } = createForm()
  freightId.data = [{ freightTemplateId: 3, templateName: '包邮' }]
  choose(freightId, ['3'])
  expect(freightId).toMatchObject({ value: '3', showValue: '包邮' })
  choose(freightId, [4])
  expect(freightId).toMatchObject({ value: '', showValue: '' })
})

test('saves the current stock unless the seller has edited the stock', () => {
  const row = (specValueIds: string | undefined, productStock: number | string) => ({ specValueIds, productStock }) as SkuRow
  const stocks = (...rows: SkuRow[]) => ({ productList: rows }) as SellerGoodsInfo
  const saving = stocks(row('11', '10'), row('12', '80'), row(undefined, '7')) as unknown as GoodsSaveBody
  const { productList } = withPresentStock(saving, stocks(row('11', 10), row('12', 10)), stocks(row('11', 8), row('12', 9)))
  expect(productList.map(({ productStock }) => productStock)).toEqual([8, '80', '7'])
})
