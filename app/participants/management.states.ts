import type { Transition } from '@uirouter/core'
import { APP } from '@/_core/config/app'
import { HubsParticipants } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { crumb, homeCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { listQuery } from './list-query'

const list = 'app.participants.management.list'
const edit = 'app.participants.management.edit'
const forMembers = { stateType: 'PRIVATE', redirectTo: 'LOGIN' } as const
const listCrumbs = [homeCrumb, crumb('USERS', list)]

function canAccess() {
  const permissions = scope.permissions ?? []
  if (permissions.includes('HUB_PARTICIPANT') || permissions.includes('COURSE_PARTICIPANT'))
    return true
  throw { redirectTo: APP.defaultState } satisfies StateRejection
}

function ResolveParticipants(change: Transition) {
  const params = change.params()
  return HubsParticipants.query({ hubsSlug: params.hubsSlug, ...listQuery(params) })
}

function ResolveParticipant(change: Transition) {
  const { hubsSlug, participantId } = change.params()
  return HubsParticipants.get({ hubsSlug, hubsParticipantsId: participantId })
}

/** No menu links to these screens. Those who manage the hub open them by URL. */
export const managementStates: ScreenState[] = [
  {
    name: 'app.participants.management',
    abstract: true,
    url: '/management',
    guards: { canAccess },
  },
  {
    name: list,
    url: '/list?q&limit&page',
    data: { ...forMembers, breadCrumb: listCrumbs },
    guards: { participants: ResolveParticipants },
    views: { 'content@app': () => import('./participants.list.mobile.vue') },
  },
  {
    name: edit,
    url: '/{participantId:[^/]+}',
    data: { ...forMembers, breadCrumb: [...listCrumbs, crumb('USER_DETAILS', edit)] },
    guards: { participant: ResolveParticipant },
    views: { 'content@app': () => import('./participants.read.mobile.vue') },
  },
]
