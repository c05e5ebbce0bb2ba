import { loseCalls } from './lostCalls'

loseCalls('seller')
