import type { Feature } from '@/_core/feature'
import { errorsStates } from './errors.states'
import { followScreens } from './way-out'

export const errors: Feature = { states: errorsStates, run: followScreens }
