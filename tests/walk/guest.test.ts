import { walk } from './walk'

walk()
