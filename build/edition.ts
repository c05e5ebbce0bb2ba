import { version } from '../package.json'

/** The version as a number that grows with each release: 10203 for "1.2.3". */
export const buildNumber = version.split('.').reduce((sum, part) => sum * 100 + Number(part), 0)
