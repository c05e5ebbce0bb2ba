import { troubleCalls } from './troubledCalls'

troubleCalls('member')
