import { walk } from './walk'

walk('member', 'lists')
