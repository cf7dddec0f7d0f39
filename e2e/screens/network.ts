import { button, field, role, type Screen } from './screen.ts'

/**
 * The properties that all network screens share. They open only for an approved member of a network, so the
 * requests for the member's networks succeed even in the tests that make the services fail.
 */
const inNetwork = {
  who: 'Noor' as const,
  requiredFields: ['approved'],
  reliableRequests: [
    'GET /qln/v2/hubs/demo/socialnetworks',
    'GET /qln/v2/hubs/demo/socialnetworks/:network/participants/me',
  ],
}

// prettier-ignore
export const network: Screen[] = [
  { name: 'global feed', ...inNetwork, address: 'network/501/global', landmark: button('Like') },
  { name: 'search', ...inNetwork, address: 'network/501/search', landmark: role('article') },
  {
    name: 'entry with its comments',
    ...inNetwork,
    address: 'network/501/entries/e-5',
    requiredFields: [...inNetwork.requiredFields, 'totalOfComments'],
    reliableRequests: [...inNetwork.reliableRequests, 'GET /social/v1/instances/501/threads/e-5'],
    landmark: (page) => page.getByRole('article').getByRole('article'),
  },
  {
    name: 'repost',
    ...inNetwork,
    address: 'network/501/entries/create/e-14',
    reliableRequests: [...inNetwork.reliableRequests, 'GET /social/v1/instances/501/threads/e-14'],
    landmark: field('What do you want to share?'),
  },
]
