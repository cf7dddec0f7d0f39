import type { Feature } from '@/_core/feature'
import { verifyStates } from './verify.states'

/** The public certificate check. Only apps that list this feature have it. */
export const verify: Feature = { states: verifyStates }
