import type { Feature } from '@/_core/feature'
import { eventsStates } from './events.states'

export const events: Feature = { states: eventsStates }
