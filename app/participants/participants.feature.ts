import type { Feature } from '@/_core/feature'
import { managementStates } from './management.states'
import { participantsStates } from './participants.states'

export const participants: Feature = { states: [...participantsStates, ...managementStates] }
