import { field, hubPage, type Screen } from './screen.ts'

const socket = 'GET /social/ws/info'
/**
 * A hub page with a link to the list of followers, because no screen links to that list. The list opens only
 * once the chat is connected. So the page also contains the chat menu: its rooms appear then, and the test
 * taps one of them first.
 */
const wayToFollowers = hubPage(
  '<a role="button" href="#/demo/be/en/chat/create">Followers</a><chat-menu></chat-menu>',
  'value',
)

// prettier-ignore
export const chat: Screen[] = [
  { name: 'chat room', who: 'Noor', address: 'chat', taps: [/Ingrid/], requiredFields: ['value'], reliableRequests: [socket], landmark: field('Type your message') },
  { name: 'followers to chat with', who: 'Noor', ...wayToFollowers, taps: [/Ingrid/, 'Followers'], reliableRequests: [...wayToFollowers.reliableRequests, socket], landmark: (page) => page.locator('.chat-list:not(.chat-menu *) li') },
]
