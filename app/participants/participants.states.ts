import { APP } from '@/_core/config/app'
import { crumb, type Crumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenData, ScreenState } from '@/_core/navigation/router'

const home = crumb('HOME', 'app.home')

const forMembers = (...breadCrumb: Crumb[]): ScreenData => ({
  stateType: 'PRIVATE',
  redirectTo: APP.defaultState,
  breadCrumb,
})

const people = () => import('./network-contacts.people.mobile.vue')

/** A tab with one of the user's own lists of people. */
function ownTab(tab: string): ScreenState {
  const name = `app.participants.home.${tab}`
  const trail = [home, crumb('NETWORK', 'app.network'), crumb(tab.toUpperCase(), name)]
  return { name, url: `/${tab}`, data: forMembers(...trail), views: { tab: people } }
}

const toPerson = [
  home,
  crumb('NETWORK', 'app.network.global'),
  crumb('CONTACTS', 'app.participants.home.community'),
  crumb('{{ state.title }}', 'app.participants.read.entries'),
]

/** A tab with the same list for another person. */
function personTab(tab: string): ScreenState {
  const name = `app.participants.read.${tab}`
  const trail = [...toPerson, crumb(tab.toUpperCase(), name)]
  return { name, url: `/${tab}`, data: forMembers(...trail), views: { tab: people } }
}

export const participantsStates: ScreenState[] = [
  { name: 'app.participants', abstract: true, url: '/contacts' },
  {
    name: 'app.participants.home',
    // The URLs of its tabs have two slashes: "/contacts//community".
    url: '/',
    redirectTo: 'app.participants.home.community',
    views: { 'content@app': () => import('./network-contacts.home.mobile.vue') },
  },
  ...['community', 'followers', 'following'].map(ownTab),
  {
    name: 'app.participants.read',
    abstract: true,
    // The id must not be empty, or this URL would match the tabs above.
    url: '/{contactsId:[^/]+}',
    views: { 'content@app': () => import('./network-contacts.read.mobile.vue') },
  },
  {
    name: 'app.participants.read.entries',
    url: '/entries',
    data: forMembers(...toPerson),
    views: { tab: () => import('./network-contacts.read.entries.mobile.vue') },
  },
  ...['followers', 'following'].map(personTab),
]
