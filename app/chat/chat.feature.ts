import type { Feature } from '@/_core/feature'
import { chatStates } from './chat.states'
import { runConnections } from './connections.run'

export const chat: Feature = { states: chatStates, run: runConnections }
