import type { Feature } from '@/_core/feature'
import { searchStates } from './search.states'

export const search: Feature = { states: searchStates }
