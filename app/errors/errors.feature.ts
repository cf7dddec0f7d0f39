import type { Feature } from '@/_core/feature'
import { errorsStates } from './errors.states'
import { recordLastScreen } from './last-screen'

export const errors: Feature = { states: errorsStates, run: recordLastScreen }
