import type { Feature } from '@/_core/feature'
import { tagsStates } from './tags.states'

export const tags: Feature = { states: tagsStates }
