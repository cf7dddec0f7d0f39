import type { Feature } from '@/_core/feature'
import { newsStates } from './news.states'

export const news: Feature = { states: newsStates }
