import { replaceConByPosition } from '@/utils/common'

/** A phone number as its owner may show it around: 138****0001. */
export const maskMobile = (mobile: string | number | null = '') => mobile ? replaceConByPosition(String(mobile), 4, 6, '****') : ''
