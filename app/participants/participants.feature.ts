import type { Feature } from '@/_core/feature'
import { participantsStates } from './participants.states'

export const participants: Feature = { states: participantsStates }
