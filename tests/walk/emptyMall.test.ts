import { describe } from 'vitest'
import { walk } from './walk'

describe('null in place of lists', () => walk('member', 'lists'))
describe('null in place of all data', () => walk('member', 'data'))
