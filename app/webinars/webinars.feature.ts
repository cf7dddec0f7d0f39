import type { Feature } from '@/_core/feature'
import { webinarsStates } from './webinars.states'

export const webinars: Feature = { states: webinarsStates }
