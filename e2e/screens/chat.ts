import { field, type Screen } from './screen.ts'

// prettier-ignore
export const chat: Screen[] = [
  { name: 'room of the chat', who: 'Noor', address: 'chat', taps: [/Ingrid/], spares: ['GET /social/ws/info'], shows: field('Type your message') },
]
