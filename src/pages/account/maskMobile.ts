import { replaceConByPosition } from '@/utils/common'

/** Masks a phone number: 138****0001. */
export const maskMobile = (mobile: string | number | null = '') => mobile ? replaceConByPosition(String(mobile), 4, 6, '****') : ''
