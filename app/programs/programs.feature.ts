import type { Feature } from '@/_core/feature'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { GuideTips } from '@/_core/programs/guide-tips'
import { runPendingCount } from './pending-count.run'
import { loadRunGuard, programsStates } from './programs.states'

export const programs: Feature = {
  states: programsStates,
  run() {
    runPendingCount()
    GuideTips().init()
    fetchLater(loadRunGuard)
  },
}
