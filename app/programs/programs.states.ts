import { PermissionGate } from '@/_core/authentication/permission-gate'
import { Connection } from '@/_core/device/connection'
import { emptyIfRefused } from '@/_core/http/classify-failure'
import { crumb, homeCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { type CompletedPage, Programs } from '@/_core/programs/programs'
import { PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'

const data = { stateType: 'PRIVATE', redirectTo: 'LOGIN' } as const
const { answered } = PROGRAMS_CONSTANTS.filters

/**
 * Loads the guard that opens a programme. Loaded on demand, because it imports the large programme engine.
 */
export const loadRunGuard = () => import('./programs.run.guard')

/** Loads the first page of the answered programmes, or an empty one if the service refuses the list. */
const loadCompleted = () =>
  Programs()
    .listCompleted()
    .catch((failure): CompletedPage => ({
      data: emptyIfRefused(failure),
      pagination: { total: 0, numberOfPages: 0 },
    }))

export const programsStates: ScreenState[] = [
  {
    name: 'app.programs',
    abstract: true,
    url: '/programs',
    data: {
      breadCrumb: [homeCrumb, crumb('Programs', 'app.programs.list')],
    },
    guards: {
      isApproved: () => PermissionGate().isApproved(),
      isOnline: () => Connection().resolveIsOnline(),
    },
  },
  {
    name: 'app.programs.list',
    url: '/?filter',
    data,
    guards: {
      programs: (change) => (change.params().filter === answered ? [] : Programs().groupedList()),
      programsCompleted: (change) =>
        change.params().filter === answered ? loadCompleted() : undefined,
    },
    views: { 'content@app': () => import('./programs.list.mobile.vue') },
  },
  {
    name: 'app.programs.run',
    url: '/:token/run',
    data,
    guards: { program: async (change) => (await loadRunGuard()).ResolveProgram(change) },
    views: { 'content@app': () => import('./programs.run.mobile.vue') },
  },
  {
    name: 'app.programs.show',
    url: '/show/:token',
    data,
    guards: { program: (change) => Programs().getCompleted(change.params().token) },
    views: { 'content@app': () => import('./programs.show.mobile.vue') },
  },
]
