import { button, type Screen } from './screen.ts'

const networks = 'GET /qln/v2/hubs/demo/socialnetworks'

/**
 * The properties that all screens about people share. The requests for the user's networks succeed even in
 * the tests that make the services fail, because these screens list nobody if the user has no access to a
 * network.
 */
const withAccess = {
  who: 'Noor' as const,
  requiredFields: ['readOnly', 'following'],
  reliableRequests: [networks, `${networks}/:network/participants/me`],
}

export const people: Screen[] = [
  { name: 'community', ...withAccess, address: 'contacts//community', landmark: button('Follow') },
  {
    name: 'profile of a person',
    ...withAccess,
    address: 'contacts/42/entries',
    landmark: button('Following'),
  },
]
