import { walk } from './walk'

walk('member', 'data')
