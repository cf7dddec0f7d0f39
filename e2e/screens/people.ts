import { button, type Screen } from './screen.ts'

const networks = 'GET /qln/v2/hubs/demo/socialnetworks'
const spares = [networks, `${networks}/:id/participants/me`]

// prettier-ignore
export const people: Screen[] = [
  { name: 'community', who: 'Noor', address: 'contacts//community', spares, needs: ['following'], shows: (page) => button('Follow')(page).first() },
  { name: 'person', who: 'Noor', address: 'contacts/42/entries', spares, needs: ['following'], shows: button('Following') },
]
