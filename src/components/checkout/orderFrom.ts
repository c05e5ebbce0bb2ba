import { platform } from '@/shell'

/** Where an order comes from, as the mall counts it. */
export const getOrderFrom = (system = platform) => ({ android: 3, ios: 4 }[system] ?? 0)
