import type { Feature } from '@/_core/feature'
import { compatibilityStates } from './compatibility.states'

export const compatibility: Feature = { states: compatibilityStates }
