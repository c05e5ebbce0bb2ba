import { version } from '../package.json'

/** Grows with the edition: that of "1.2.3" is 10203. */
export const buildNumber = version.split('.').reduce((sum, part) => sum * 100 + Number(part), 0)
