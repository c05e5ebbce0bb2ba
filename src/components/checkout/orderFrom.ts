import { platform } from '@/shell'

/** The server's code for the platform that an order comes from. */
export const getOrderFrom = (system = platform) => ({ android: 3, ios: 4 }[system] ?? 0)
