import { beforeEach, expect, test } from 'vitest'
import type { ApplyDetail } from '@/api/storeEntry'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { applicationOf, begin, doneStep, draftOf, isReached, readDraft, saveStep } from './drafts'
import { answersOf, faultOf, shopRows } from './forms'

beforeEach(() => {
  localStorage.clear()
  useStore().userInfo = { memberId: 2 }
})

test.each([
  ['shop', '0', 1, true], ['shop', '0', 0, false], ['shop', undefined, 5, false], ['shop', '2', 5, false],
  ['licence', '1', 2, true], ['licence', '0', 2, false],
  ['identity', '0', 2, true], ['identity', '1', 2, false], ['identity', '1', 3, true],
  ['business', '0', 3, true], ['business', '1', 3, false],
] as const)('step %s of type %s after step %i: %s', (step, type, done, expected) => {
  expect(isReached(step, type, done)).toBe(expected)
})

test('keeps the answers of all steps, for this member only', () => {
  begin('0')
  saveStep(2, { contactName: '林晓' })
  saveStep(3, { personCardUp: 'a.png' })
  expect(readDraft()).toEqual({ contactName: '林晓', personCardUp: 'a.png' })
  useStore().userInfo = { memberId: 3 }
  expect([readDraft(), doneStep(), storage.get('base_info')]).toEqual([{}, 0, undefined])
})

const types = [{ dictKey: '1', dictValue: '普通店铺' }, { dictKey: '2', dictValue: '同城店铺' }]
const filled = {
  shopType: '2', areaInfo: '浙江省杭州市上城区', companyProvinceCode: '330000', companyCityCode: '330100', companyAreaCode: '330102',
  companyAddress: '湖滨', latitude: 30, longitude: 120, contactName: '林晓', contactPhone: '13800000001',
}

test.each([
  [{}, undefined],
  [{ areaInfo: '' }, '请选择所在地'],
  [{ latitude: undefined }, '请定位详细地址'],
  [{ shopType: '1', latitude: undefined }, undefined],
  [{ contactName: '  ' }, '请输入联系人姓名'],
  [{ contactPhone: '12800000001' }, '请输入正确的联系人电话'],
  [{ contactPhone: '0571-123456' }, undefined],
])('a shop with %j gets the error message %s', (change, expected) => {
  expect(faultOf(shopRows({ ...filled, ...change }, types, { isCompany: false, isEdit: false }))).toBe(expected)
})

test('form rows return the values that they were filled with', () => {
  expect(answersOf(shopRows(filled, types, { isCompany: false, isEdit: true }))).toEqual(filled)
})

test('sends no coordinates after a change from a same-city store to an ordinary one', () => {
  for (const shopType of ['2', '1']) saveStep(2, answersOf(shopRows({ ...filled, shopType }, types, { isCompany: false, isEdit: false })))
  expect(applicationOf(readDraft())).toMatchObject({ shopType: '1', companyAddress: '湖滨' })
  expect(readDraft()).not.toHaveProperty('latitude')
})

test('sends a refused application again, without company documents if the applicant is a person', () => {
  const detail = {
    ...filled, state: 3, storeId: 7, enterType: 1, companyName: '小铺', businessLicenseImage: 'l.png', businessLicenseImagePath: '/l.png',
    storeGoodsCateVOList: [{ goodsCategoryId1: 1, goodsCategoryId2: 12, goodsCategoryId3: 105 }],
  } as unknown as ApplyDetail
  expect(applicationOf(draftOf(detail))).toMatchObject({ storeId: 7, latitude: 30, businessLicenseImage: 'l.png', companyName: '小铺', goodsCategoryIds: '1-12-105' })
  expect(applicationOf(draftOf(detail))).not.toHaveProperty('state')
  const own = applicationOf({ ...draftOf(detail), enterType: 0 })
  expect(own).not.toHaveProperty('businessLicenseImage')
  expect(own).not.toHaveProperty('companyName')
})
