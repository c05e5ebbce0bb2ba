import { expect, it } from 'vitest'
import { documentsOf } from './documents'

it.each([
  [{ enterType: 1, businessLicenseImagePath: 'a', personCardUpPath: 'b', personCardDownPath: 'c', moreQualification2Path: 'd' }, { 营业执照: ['a'], 法人身份证: ['b', 'c'], 补充认证: ['d'] }],
  [{ enterType: 0, businessLicenseImagePath: 'a', personCardUpPath: '', personCardDownPath: 'c', moreQualification1Path: 'd' }, { 法人身份证: ['c'] }],
  [{ enterType: 1 }, {}],
])('shows the documents of %o', (store, wanted) => {
  expect(Object.fromEntries(documentsOf(store).map(({ label, pictures }) => [label, pictures]))).toEqual(wanted)
})
