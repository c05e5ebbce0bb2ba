import { replaceConByPosition } from '@/utils/common'

/** A phone number as its owner may show it around: 138****0001. */
export const maskMobile = (mobile = '') => mobile && replaceConByPosition(mobile, 4, 6, '****')
