import { EnterType } from '@/api/storeEntry'
import type { SellerStoreDetail } from '@/api/workbench'

/** Documents that a store has uploaded. Private persons have only an identity card. */
export const documentsOf = (store: SellerStoreDetail) => {
  const isCompany = String(store.enterType) === EnterType.Company
  return [
    { label: '营业执照', pictures: isCompany ? [store.businessLicenseImagePath] : [] },
    { label: '法人身份证', pictures: [store.personCardUpPath, store.personCardDownPath] },
    { label: '补充认证', pictures: isCompany ? [store.moreQualification1Path, store.moreQualification2Path, store.moreQualification3Path] : [] },
  ].map(({ label, pictures }) => ({ label, pictures: pictures.filter((picture): picture is string => Boolean(picture)) }))
    .filter(({ pictures }) => pictures.length)
}
