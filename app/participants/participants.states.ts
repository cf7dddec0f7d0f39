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

/** Creates the state of a tab with a list of people for the user, such as their followers. */
function ownTab(tab: string): ScreenState {
  const name = `app.participants.home.${tab}`
  const crumbs = [home, crumb('NETWORK', 'app.network'), crumb(tab.toUpperCase(), name)]
  return { name, url: `/${tab}`, data: forMembers(...crumbs), views: { tab: people } }
}

const personCrumbs = [
  home,
  crumb('NETWORK', 'app.network.global'),
  crumb('CONTACTS', 'app.participants.home.community'),
  crumb('{{ state.title }}', 'app.participants.read.entries'),
]

/** Creates the state of a tab with a list of people for another person, such as that person's followers. */
function personTab(tab: string): ScreenState {
  const name = `app.participants.read.${tab}`
  const crumbs = [...personCrumbs, crumb(tab.toUpperCase(), name)]
  return { name, url: `/${tab}`, data: forMembers(...crumbs), views: { tab: people } }
}

export const participantsStates: ScreenState[] = [
  { name: 'app.participants', abstract: true, url: '/contacts' },
  {
    name: 'app.participants.home',
    // This URL is a slash, so the URLs of the tabs below this state contain a double one:
    // "/contacts//community".
    url: '/',
    redirectTo: 'app.participants.home.community',
    views: { 'content@app': () => import('./network-contacts.home.mobile.vue') },
  },
  ...['community', 'followers', 'following'].map(ownTab),
  {
    name: 'app.participants.read',
    abstract: true,
    // `contactsId` must not be empty, or this URL would also match the user's own lists, such as
    // "/contacts//followers".
    url: '/{contactsId:[^/]+}',
    views: { 'content@app': () => import('./network-contacts.read.mobile.vue') },
  },
  {
    name: 'app.participants.read.entries',
    url: '/entries',
    data: forMembers(...personCrumbs),
    views: { tab: () => import('./network-contacts.read.entries.mobile.vue') },
  },
  ...['followers', 'following'].map(personTab),
]
