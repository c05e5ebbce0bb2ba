/** Data for the sellers' pages: goods in every state, and the lists that the goods editor offers. */
import type { GoodsState } from '@/api/codes/goods'
import type { Goods, GoodsSheet, VerifyInfo } from '../records'
import { goods, type Extra } from './goodsKit'

const phones = 1002
const nearby = 790002

type Row = [category: string, name: string, brief: string, price: number, extra?: Extra]

const onSale: Row[] = [
  ['保护壳', '星曜 液态硅胶保护壳', '亲肤不沾灰', 49],
  ['保护壳', '星曜 透明防黄保护壳', '裸机手感', 39],
  ['保护壳', '星曜 凯夫拉保护壳', '轻薄坚韧', 199],
  ['充电器', '星曜 30W 迷你充电器', '比硬币大一点', 79],
  ['充电器', '星曜 车载快充头', '双口同充', 69],
  ['充电器', '星曜 磁吸无线充', '随手一放', 149],
  ['充电器', '星曜 编织数据线 两米', '折一万次不断', 39],
  ['耳机', '星曜 颈挂式运动耳机', '跑步不掉', 199],
  ['耳机', '星曜 半入耳无线耳机', '久戴不胀', 299],
  ['音箱', '星曜 桌面小音箱', '一米听音', 129],
  ['智能手表', '星曜 运动手环', '二十天续航', 169],
  ['智能手表', '星曜 儿童定位手表', '随时找到他', 399],
  ['相机', '星曜 手机云台', '走着也稳', 459],
  ['智能手机', '星曜 Mini 小屏手机', '单手掌握', 2299],
  ['智能手机', '星曜 备用机', '打电话就够', 499],
]

const verify = (rules: Partial<VerifyInfo>): VerifyInfo =>
  ({ isNeedVerify: 1, effectiveType: 1, effectivePeriod: 1, afterSaleService: 1, isAutoRefund: 1, ...rules })
/** Goods that the buyer gets online, without a visit to a store. */
const virtual = { isVirtual: true, freight: 0, parameters: [], verify: verify({ isNeedVerify: 0 }) }

const special: Row[] = [
  // Locked by a promotion: the seller can't change it.
  ['智能手机', '星曜 周年定制手机', '活动锁定中', 3599, { sheet: { isLocked: true } }],
  ['音箱', '鲸语 联名蓝牙音箱', '供应商代发', 259, { specs: [], sheet: { source: 1, supplierGoodsId: 1 } }],
  ['耳机', '鲸语 联名头戴耳机', '供应商代发', 699, { sheet: { source: 3, supplierGoodsId: 2 } }],
  ['礼品卡', '星曜 碎屏保障一年', '虚拟服务', 99, virtual],
  ['在线课程', '手机摄影一对一指导', '预约老师', 199, {
    ...virtual, reserve: [{ reserveInfoId: 1, reserveName: '联系手机', reserveType: 1, isRequired: 1 }, { reserveInfoId: 2, reserveName: '想学什么', reserveType: 4, isRequired: 0 }],
  }],
  // The spec of these goods no longer exists in the mall's catalogue.
  ['礼品卡', '星曜 维修代金卡', '面值任选', 50, { ...virtual, specs: ['面值 50元 100元'], step: 50 }],
]

const elsewhere: [state: GoodsState, sheet: GoodsSheet, row: Row][] = [
  [4, {}, ['保护壳', '星曜 圣诞限定保护壳', '节日上架', 69]],
  [4, {}, ['充电器', '星曜 45W 充电器', '旧款清仓', 59]],
  [4, {}, ['智能手表', '星曜 第一代手表', '停产', 499]],
  [2, { auditState: 2 }, ['智能手机', '星曜 X7 影像旗舰', '新品待审', 5999]],
  [2, { auditState: 2 }, ['音箱', '星曜 户外音箱', '防水', 239]],
  [2, { auditState: 4, reason: '商品图片不清晰', comment: '请上传 800×800 以上的主图' }, ['耳机', '星曜 有线耳机', '三点五毫米', 29]],
  [2, { auditState: 4, reason: '类目错误' }, ['充电器', '星曜 桌面收纳线夹', '理线器', 15]],
  [6, { reason: '夸大宣传', comment: '请删除“全球第一”' }, ['充电器', '星曜 全球第一快充头', '违规用词', 89]],
  [6, { reason: '侵犯商标权' }, ['保护壳', '星曜 卡通保护壳', '图案侵权', 35]],
]

const sameCity: Row[] = [
  ['美容美发', '果园亲子日 单次票', '指定日期可用', 68, {
    isVirtual: true, freight: 0, parameters: [], verify: verify({ effectivePeriod: 4, effectiveStartTime: '2026-01-01 00:00:00', effectiveEndTime: '2035-12-31 23:59:59' }),
  }],
]

let goodsId = 5000
const build = (storeId: number, [category, name, brief, price, extra]: Row, state: GoodsState = 3, sheet?: GoodsSheet): Goods =>
  goods(++goodsId, storeId, category, name, brief, price, { state, sales: 0, ...sheet && { sheet }, ...extra })

export const sellerGoods: Goods[] = [
  ...[...onSale, ...special].map((row) => build(phones, row)),
  ...elsewhere.map(([state, sheet, row]) => build(phones, row, state, sheet)),
  ...sameCity.map((row) => build(nearby, row)),
]

export const freightTemplates = [
  { freightTemplateId: 1, templateName: '全国包邮', fee: 0 },
  { freightTemplateId: 2, templateName: '江浙沪包邮，其他 8 元', fee: 8 },
  { freightTemplateId: 3, templateName: '大件物流', fee: 60 },
]

export const goodsLabels = ['新品', '热卖', '包邮', '限时特惠', '店长推荐'].map((labelName, index) => ({ labelId: index + 1, labelName }))

export const relatedTemplates = [
  { templateId: 1, templateName: '活动公告', templatePosition: 1, content: '<p style="text-align:center">全场满减进行中，详情见店铺首页</p>' },
  { templateId: 2, templateName: '发货说明', templatePosition: 1, content: '<p style="text-align:center">每日 16 点前付款，当天发货</p>' },
  { templateId: 3, templateName: '售后承诺', templatePosition: 2, content: '<p style="text-align:center">七天无理由，一年质保</p>' },
]

/** Groups of additional parameters that sellers can fill in. */
export const parameterGroups = [
  { groupId: 1, groupName: '数码参数', parameters: [['屏幕尺寸', '6.1英寸,6.7英寸,7.9英寸'], ['快充功率', '33W,65W,100W'], ['内部编号', 'A,B']] },
  { groupId: 2, groupName: '配件参数', parameters: [['材质', '硅胶,皮革,金属'], ['适用机型', 'X5,X6,Fold']] },
].map(({ groupId, groupName, parameters }) => ({
  groupId,
  groupName,
  parameters: parameters.map(([parameterName, parameterValue], index) =>
    ({ parameterId: groupId * 10 + index, parameterName: parameterName!, parameterValue: parameterValue!, isShow: parameterName === '内部编号' ? 0 : 1 })),
}))

export const supplierFreights: Record<string, object> = {
  1: { typeValue: '全国包邮', type: 1 },
  2: {
    typeValue: '按地区计费',
    type: 2,
    cityInfoList: [
      { cityList: [{ cityName: '杭州' }, { cityName: '上海' }, { cityName: '南京' }], description: '首件 5 元，续件 1 元' },
      { cityList: [{ cityName: '乌鲁木齐' }, { cityName: '拉萨' }], description: '首件 25 元，续件 10 元' },
    ],
  },
}

export const storeGrades = [
  { gradeId: 1, gradeName: '普通店铺', goodsLimit: 50, recommendLimit: 5, price: 0, description: '' },
  { gradeId: 2, gradeName: '银牌店铺', goodsLimit: 500, recommendLimit: 30, price: 1999, description: '适合经营满半年的店铺' },
  { gradeId: 3, gradeName: '金牌店铺', goodsLimit: 5000, recommendLimit: 200, price: 5999.5, description: '专属运营顾问，优先参加活动' },
]
