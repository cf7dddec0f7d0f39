import type { Feature } from '@/_core/feature'
import { runConnections } from './connections.run'

export const chat: Feature = { run: runConnections }
