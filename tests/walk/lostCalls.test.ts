import { loseCalls } from './lostCalls'

loseCalls('member')
