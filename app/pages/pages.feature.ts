import type { Feature } from '@/_core/feature'
import { pagesStates } from './pages.states'

export const pages: Feature = { states: pagesStates }
