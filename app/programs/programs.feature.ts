import type { Feature } from '@/_core/feature'
import { prefetch } from '@/_core/kernel/prefetch'
import { GuideTips } from '@/_core/programs/guide-tips'
import { runPendingCount } from './pending-count.run'
import { loadRunGuard, programsStates } from './programs.states'

export const programs: Feature = {
  states: programsStates,
  run() {
    runPendingCount()
    GuideTips().init()
    prefetch(loadRunGuard)
  },
}
