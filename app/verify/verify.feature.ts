import type { Feature } from '@/_core/feature'
import { verifyStates } from './verify.states'

/** The check of certificates, for everybody. An app has it once it lists this among its features. */
export const verify: Feature = { states: verifyStates }
