import { button, field, role, type Screen } from './screen.ts'

/**
 * The properties that all network screens share: they need an approved member, and the requests for the
 * member's networks must not fail.
 */
const inNetwork = {
  who: 'Noor' as const,
  needs: ['approved'],
  spares: [
    'GET /qln/v2/hubs/demo/socialnetworks',
    'GET /qln/v2/hubs/demo/socialnetworks/:network/participants/me',
  ],
}

// prettier-ignore
export const network: Screen[] = [
  { name: 'global feed', ...inNetwork, address: 'network/501/global', shows: button('Like') },
  { name: 'search', ...inNetwork, address: 'network/501/search', shows: role('article') },
  {
    name: 'entry with its comments',
    ...inNetwork,
    address: 'network/501/entries/e-5',
    needs: [...inNetwork.needs, 'totalOfComments'],
    spares: [...inNetwork.spares, 'GET /social/v1/instances/501/threads/e-5'],
    shows: (page) => page.getByRole('article').getByRole('article'),
  },
  {
    name: 'repost',
    ...inNetwork,
    address: 'network/501/entries/create/e-14',
    spares: [...inNetwork.spares, 'GET /social/v1/instances/501/threads/e-14'],
    shows: field('What do you want to share?'),
  },
]
