import type { Feature } from '@/_core/feature'
import { runPendingCount } from './pending-count.run'

export const programs: Feature = { run: runPendingCount }
