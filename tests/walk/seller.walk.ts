import { troubleCalls } from './troubledCalls'

troubleCalls('seller')
