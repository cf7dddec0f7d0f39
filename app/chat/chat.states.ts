import type { Transition } from '@uirouter/core'
import { PermissionGate } from '@/_core/authentication/permission-gate'
import { CHAT_CONSTANTS_ROUTES } from '@/_core/chat/chat-constants'
import { scope } from '@/_core/kernel/scope'
import { crumb, type Crumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenData, ScreenState } from '@/_core/navigation/router'
import type { StateRejection } from '@/_core/navigation/state-rejection'

const { root, list, room, create } = CHAT_CONSTANTS_ROUTES.routes

const chatCrumb = crumb('CHAT', list)
const forMembers = (...crumbs: Crumb[]): ScreenData => ({
  stateType: 'PRIVATE',
  redirectTo: 'LOGIN',
  breadCrumb: [chatCrumb, ...crumbs],
})

/** Redirects to the list if the chat is not connected. The list shows the state of the connection. */
async function isConnected(change: Transition) {
  // Let a tapped notification open the room's screen before the chat has connected. That screen waits for the
  // connection.
  if (change.params().profileId && scope.hasChat()) return
  const { Chat } = await import('@/_core/chat/chat')
  if (!Chat().isConnected()) throw { redirectTo: list } satisfies StateRejection
}

export const chatStates: ScreenState[] = [
  {
    name: root,
    abstract: true,
    url: '/chat',
    data: { breadCrumb: [chatCrumb] },
    guards: { isApproved: () => PermissionGate().isApproved() },
  },
  {
    name: list,
    url: '',
    data: forMembers(),
    views: { 'chat@app': () => import('./chat.list.mobile.vue') },
  },
  {
    name: room,
    url: '/room/:roomId',
    // With `profileId`, the URL contains the id of a person instead of a room.
    params: { profileId: { value: null, inherit: false } },
    data: forMembers(crumb('CHAT_ROOM', room)),
    guards: { isConnected },
    views: { 'chat@app': () => import('./chat.room.mobile.vue') },
  },
  {
    name: create,
    url: '/create',
    data: forMembers(crumb('CHAT_CREATE', create)),
    guards: { isConnected },
    views: { 'chat@app': () => import('./chat.create.mobile.vue') },
  },
]
