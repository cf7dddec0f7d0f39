import type { Feature } from '@/_core/feature'
import { libraryStates } from './library.states'

export const library: Feature = { states: libraryStates }
