import type { Feature } from '@/_core/feature'
import { settingsStates } from './settings.states'

export const settings: Feature = { states: settingsStates }
