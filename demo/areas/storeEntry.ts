import { ShopType } from '@/api/codes/goods'
import { ApplyStep } from '@/api/codes/storeEntry'
import type { Application } from '@/api/storeEntry'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Payment } from '../records'
import { findPayment, openPayment, pay } from '../rules/payments'
import { categories } from '../seed/categories'
import { storeGrades } from '../seed/sellerGoods'
import { day } from '../time'
import { sellerRights } from './accounts'
import { vendorOf } from './seller'

/** An application to open a store. */
interface Entry { memberId: number, step: ApplyStep, sent: Application, refuseReason: string, payment?: Payment }

declare module '../mall' {
  interface Mall { entries: Entry[] }
}

const picture = (name: string, path = '/images/licence.png') => ({ [name]: `/upload/${name}.png`, [`${name}Path`]: path })

const example = (memberId: number, more: Partial<Application> = {}): Application => ({
  storeId: 9000 + memberId,
  enterType: 0,
  shopType: 1,
  areaInfo: '浙江省杭州市上城区',
  companyProvinceCode: '330000',
  companyCityCode: '330100000000',
  companyAreaCode: '330102000000',
  companyAddress: '湖滨银泰 in77',
  contactName: '陈店主',
  contactPhone: '13800000000',
  ...picture('personCardUp', '/mobile/pickup/person_card_up.png') as Pick<Application, 'personCardUp' | 'personCardUpPath'>,
  ...picture('personCardDown', '/mobile/pickup/person_card_down.png') as Pick<Application, 'personCardDown' | 'personCardDownPath'>,
  storeName: '西湖小铺',
  storeGradeId: storeGrades[0].gradeId,
  storeGradeName: storeGrades[0].gradeName,
  applyYear: 1,
  goodsCategoryIds: '',
  ...more,
})

const open = (mall: Mall, entry: Entry) => {
  const vendor = vendorOf(mall, mall.members.find(({ memberId }) => memberId === entry.memberId)!)
  const { storeId, storeName, shopType } = entry.sent
  entry.step = ApplyStep.Open
  mall.stores.push({ ...mall.stores[3], storeId: Number(storeId), storeName, shopType: Number(shopType) as ShopType, followNumber: 0, sales: 0, labels: [], notice: '' })
  // The seller sees the new store after the next login.
  Object.assign(vendor, { storeId: Number(storeId), applyState: undefined, resources: sellerRights })
}

const approve = (mall: Mall, entry: Entry) => {
  const grade = storeGrades.find(({ gradeId }) => String(gradeId) === String(entry.sent.storeGradeId)) ?? storeGrades[0]
  const member = mall.members.find(({ memberId }) => memberId === entry.memberId)!
  entry.step = ApplyStep.FeeDue
  entry.payment = openPayment(mall, member, Number(grade.price ?? 0) * Number(entry.sent.applyYear), { payUntil: mall.clock.now() + 30 * day }, () => open(mall, entry))
}

export const seed = (mall: Mall) => {
  const thirds = categories.filter(({ grade }) => grade === 3).slice(0, 3)
  const goodsCategoryIds = thirds.map(({ categoryId, pid }) => `${categories.find((row) => row.categoryId === pid)!.pid}-${pid}-${categoryId}`).join()
  const entry = (memberId: number, more: Partial<Application> = {}): Entry => ({ memberId, step: ApplyStep.InReview, refuseReason: '', sent: example(memberId, { goodsCategoryIds, ...more }) })
  mall.entries = [
    entry(21),
    {
      ...entry(22, {
        enterType: 1, shopType: 2, companyName: '杭州西湖小铺商贸有限公司', latitude: 30.2525, longitude: 120.1648, businessLicenseImage: '/upload/licence.png',
        ...picture('moreQualification1'), ...picture('moreQualification2'), ...picture('moreQualification3'),
      }),
      step: ApplyStep.Refused,
      refuseReason: '营业执照照片不清晰',
    },
    entry(23, { storeGradeId: storeGrades[1].gradeId, applyYear: 2 }),
    { ...entry(24), step: ApplyStep.Open },
  ]
  approve(mall, mall.entries[2])
}

/** The applying member. Requests carry a member's token before the store opens, and a seller's token afterwards. */
const applicantOf = (context: Context) => context.visitor ?? context.seller.member
const entryOf = (context: Context) => {
  const { memberId } = applicantOf(context)
  return context.mall.entries.find((entry) => entry.memberId === memberId) ?? refuse('您还没有提交入驻申请')
}
const categoryRow = (path: string) => {
  const [goodsCategoryId1, goodsCategoryId2, goodsCategoryId3] = path.split('-').map(Number)
  return { goodsCategoryId1, goodsCategoryId2, goodsCategoryId3, goodsCateName: categories.find(({ categoryId }) => categoryId === goodsCategoryId3)?.categoryName ?? '', scaling: goodsCategoryId3 % 3 ? 0.05 : null }
}
const categoriesOf = ({ sent }: Entry) => sent.goodsCategoryIds.split(',').filter(Boolean).map(categoryRow)

export const endpoints: Endpoints = {
  'GET v3/system/seller/dictData/list': () => [{ dictKey: '1', dictValue: '普通店铺' }, { dictKey: '2', dictValue: '同城店铺' }],
  'GET v3/seller/seller/apply/openTime': () => [1, 2, 3, 5],
  'GET v3/goods/seller/goodsCategory/getCateList': () => {
    const below = (pid: number): object[] => categories.filter((row) => row.pid === pid).map(({ categoryId, categoryName }) => ({ categoryId, categoryName, children: below(categoryId) }))
    return below(0)
  },

  'POST v3/seller/seller/apply/saveApply': ({ mall, member, data }) => {
    const sent = data as unknown as Application
    for (const field of ['storeName', 'contactPhone', 'personCardUp', 'personCardDown', 'goodsCategoryIds'] as const) if (!sent[field]) refuse('请完善入驻信息')
    if (Number(sent.enterType) === 1 && !sent.businessLicenseImage) refuse('请上传营业执照')
    if (mall.stores.some(({ storeName }) => storeName === sent.storeName)) refuse('店铺名称已存在')
    const known = mall.entries.find(({ memberId }) => memberId === member.memberId)
    if (known && known.step !== ApplyStep.Refused) refuse('您的申请正在处理中')
    mall.entries = [...mall.entries.filter((entry) => entry !== known), { memberId: member.memberId, step: ApplyStep.InReview, refuseReason: '', sent: { ...sent, storeId: sent.storeId || 9000 + member.memberId } }]
    vendorOf(mall, member).applyState = ApplyStep.InReview
    return told('提交成功，请等待审核')
  },
  'GET v3/seller/seller/apply/applyDetail': (context) => {
    const entry = entryOf(context)
    const { businessLicenseImage, ...sent } = entry.sent
    return {
      ...sent,
      storeGradeName: storeGrades.find(({ gradeId }) => String(gradeId) === String(sent.storeGradeId))?.gradeName,
      ...businessLicenseImage && { businessLicenseImage, businessLicenseImagePath: '/images/licence.png' },
      storeGoodsCateVOList: categoriesOf(entry),
    }
  },
  'GET v3/seller/seller/apply/process': (context) => {
    const entry = entryOf(context)
    const { step, sent, refuseReason, payment } = entry
    if (step === ApplyStep.Open && !vendorOf(context.mall, applicantOf(context)).storeId) open(context.mall, entry)
    const grade = storeGrades.find(({ gradeId }) => String(gradeId) === String(sent.storeGradeId)) ?? storeGrades[0]
    return {
      applyStep: step,
      stateValue: ['您的申请已提交，请等待审核', '审核已通过，请支付入驻费用', '很遗憾，您的申请未通过', '恭喜，您的店铺已开通'][step - 1],
      gradeName: grade.gradeName,
      price: `${grade.price ?? 0}元/年`,
      applyYear: `${sent.applyYear}年`,
      payAmount: payment?.amount ?? Number(grade.price ?? 0) * Number(sent.applyYear),
      paySn: payment?.paySn ?? '',
      storeGoodsCateVOList: categoriesOf(entry),
      refuseReason,
      auditInfo: refuseReason && '请重新上传后再次提交',
    }
  },
  'POST v3/seller/seller/pay/registerPay': ({ mall, member, data }) => {
    const payment = findPayment(mall, data.paySn)
    return payment.memberId === member.memberId ? pay(mall, member, payment, data) : refuse('支付单不存在')
  },
}

export const actions: Actions = {
  judgeStoreEntry: {
    label: '审核入驻申请（reason 不为空则拒绝）',
    fields: { memberId: '21', reason: '' },
    run: (mall, { memberId, reason = '' }) => {
      const entry = mall.entries.find((row) => row.memberId === Number(memberId) && row.step === ApplyStep.InReview) ?? refuse('没有待审核的申请')
      if (reason) Object.assign(entry, { step: ApplyStep.Refused, refuseReason: reason })
      else approve(mall, entry)
    },
  },
}
