import { ShopType } from '@/api/goods'
import { EnterType, type Application, type ApplyDetail } from '@/api/storeEntry'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { ofApplicant } from '@/store/stored'
import { readJson } from '@/utils/attempt'

/** An applicant's answers so far. */
export type Draft = Partial<Omit<Application, 'businessLicenseImage' | 'goodsCategoryIds' | 'goodsCategoryKeys'>> & {
  personLicense?: string
  personLicenseUrl?: string
  goodsCategoryIds?: string[]
  goodsCategoryKeys?: (number | string)[]
  /** The refused application that this draft corrects, as JSON. */
  corrects?: string
}

export type Step = 'shop' | 'licence' | 'identity' | 'business'

export const dropDrafts = () => ofApplicant.forEach(storage.remove)

/** Deletes the draft if it belongs to another member, because it contains private documents and addresses. Returns the current member's id. */
const keepOwn = () => {
  const owner = String(useStore().userInfo.memberId ?? '')
  const writer = storage.get<string>('settle_member')
  if (writer !== undefined && String(writer) !== owner) dropDrafts()
  return owner
}

export const enterType = () => {
  keepOwn()
  return storage.get<EnterType>('cur_enter_type')
}
/** Number of the last completed step; 0: none. */
export const doneStep = () => {
  keepOwn()
  return Number(storage.get('cur_step')) || 0
}
export const hasDraft = () => storage.get('base_info') !== undefined
export const dropDraft = () => storage.remove('base_info')
export const readDraft = (): Draft => {
  keepOwn()
  return readJson<Draft>(storage.get<string>('base_info')) ?? {}
}

export const begin = (type: EnterType) => {
  storage.set('settle_member', keepOwn())
  storage.set('cur_enter_type', type)
  storage.set('cur_step', '1')
}
export const saveAnswers = (answers: Draft) => {
  storage.set('settle_member', keepOwn())
  storage.set('base_info', JSON.stringify({ ...readDraft(), ...answers }))
}
/** Adds a step's answers to the draft, and marks the step as completed. */
export const saveStep = (step: number, answers: Draft) => {
  saveAnswers(answers)
  storage.set('cur_step', String(step))
}

/** Number of a step. Private persons skip the business licence. */
export const numberOf = (step: Step, type: EnterType) =>
  ({ shop: 2, licence: 3, identity: type === EnterType.Company ? 4 : 3, business: type === EnterType.Company ? 5 : 4 })[step]

/** Whether a step may be opened: the previous one must be completed. */
export const isReached = (step: Step, type: string | undefined, done: number) =>
  (type === EnterType.Person || type === EnterType.Company) && done >= numberOf(step, type) - 1 && !(step === 'licence' && type === EnterType.Person)

const always = [
  'storeId', 'enterType', 'shopType', 'areaInfo', 'companyProvinceCode', 'companyCityCode', 'companyAreaCode', 'companyAddress', 'contactName', 'contactPhone',
  'personCardUp', 'personCardUpPath', 'personCardDown', 'personCardDownPath', 'storeName', 'storeGradeId', 'storeGradeName', 'applyYear',
] as const
const companyOnly = ['companyName', 'moreQualification1', 'moreQualification1Path', 'moreQualification2', 'moreQualification2Path', 'moreQualification3', 'moreQualification3Path'] as const

const isCompany = ({ enterType }: Draft | ApplyDetail) => String(enterType) === EnterType.Company

/** Fields with the same names in the draft and in the server's record. Its other fields, such as the state, must not be sent back. */
const sharedOf = (record: Draft | ApplyDetail): Draft => {
  const fields = isCompany(record) ? [...always, ...companyOnly] : always
  return Object.fromEntries(fields.filter((field) => record[field] != null).map((field) => [field, record[field]]))
}

/** Request body of a completed draft. */
export const applicationOf = (draft: Draft): Application => {
  const { personLicense, goodsCategoryIds = [], goodsCategoryKeys, latitude, longitude } = draft
  return {
    ...sharedOf(draft),
    ...latitude && longitude && { latitude, longitude },
    ...isCompany(draft) && { businessLicenseImage: personLicense },
    goodsCategoryIds: goodsCategoryIds.join(),
    ...goodsCategoryKeys && { goodsCategoryKeys: goodsCategoryKeys.join() },
  } as Application
}

/** Turns a refused application into a draft, for correction. */
export const draftOf = (detail: ApplyDetail): Draft => {
  const { shopType, storeGoodsCateVOList = [], businessLicenseImage, businessLicenseImagePath, latitude, longitude } = detail
  return {
    ...sharedOf(detail),
    ...Number(shopType) === ShopType.SameCity && { latitude, longitude },
    ...isCompany(detail) && { personLicense: businessLicenseImage, personLicenseUrl: businessLicenseImagePath },
    goodsCategoryIds: storeGoodsCateVOList.map((row) => [row.goodsCategoryId1, row.goodsCategoryId2, row.goodsCategoryId3].join('-')),
    goodsCategoryKeys: storeGoodsCateVOList.map((row) => row.goodsCategoryId3),
  }
}
