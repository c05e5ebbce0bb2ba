import { walk } from './walk'

walk('seller')
