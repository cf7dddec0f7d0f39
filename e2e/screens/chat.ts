import { field, type Screen } from './screen.ts'

// prettier-ignore
export const chat: Screen[] = [
  { name: 'room of the chat', who: 'Noor', address: 'chat', taps: [/Ingrid/], needs: ['value'], spares: ['GET /social/ws/info'], shows: field('Type your message') },
]
