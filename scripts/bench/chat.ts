/*
 * Benchmarks the chat: what it adds to the start, how a long room performs, and whether
 * reconnecting uses up memory. The scenes write messages directly on the platform, and then wait
 * in the page until the list shows them. Times come from the page's own clock.
 */
import { writeAs } from '../../platform/realtime/chat.ts'
import { go, tap, type } from './actions.ts'
import { forMemory, kilobytes, megabytes, ms, type Scene, type Stage } from './scene.ts'

const nth = (count: number) => `[role=log] li:nth-child(${count})`
/**
 * The offset is negative because a list in reverse layout has its newest end at 0. The browser
 * limits the huge value to the oldest message that is loaded.
 */
const toTop = `document.querySelector('[role=log]').scrollTo(0, -1e7)`

/** Records in `bench.frame` the time at which the page last received messages of the chat history. */
const recordFrameTimes = `{
  const { get } = Object.getOwnPropertyDescriptor(MessageEvent.prototype, 'data')
  Object.defineProperty(MessageEvent.prototype, 'data', {
    get() {
      if (String(get.call(this)).includes('chat_history')) bench.frame = this.timeStamp
      return get.call(this)
    },
  })
}`

/**
 * Measures how much the chat adds to the start of the app: the size in KB of its libraries (STOMP and
 * SockJS), if they load before the first screen.
 */
const librariesBefore = (screen: number) => `
  const scripts = performance.getEntriesByType('resource')
    .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd <= ${screen})
  let size = 0
  for (const { name, encodedBodySize } of scripts) {
    if (/accept-version|_sockjs_/.test(await (await fetch(name)).text())) size += encodedBodySize
  }
  return size / 1000`

async function openRoom({ phone }: Stage) {
  await phone.open('chat', '.chat-list li')
  // The 30th message stands for the first page of the history, so the room needs at least that
  // many.
  await phone.show(go('chat/room/room-41-42'), nth(30))
}

export const chatScenes: Record<string, Scene> = {
  'chat-start': {
    about: "what the chat adds to a member's start",
    slowdown: 4,
    runs: 1,
    isMember: true,
    async measure({ phone }) {
      const { screen } = await phone.start('', '#frame ion-content')
      // This runs after the start, because it fetches the scripts again to search their text. The
      // list of entries is taken before that, so these requests do not count.
      const size = await phone.play<number>(librariesBefore(screen))
      return { 'its libraries before the first screen': kilobytes(size) }
    },
  },

  'chat-room': {
    about: 'a room that is paged back to 1,000 messages',
    slowdown: 1,
    runs: 1,
    isMember: true,
    async measure(stage) {
      const { phone, platform } = stage
      // Write the messages before the room opens, so that they arrive as pages of history and not
      // one by one.
      for (let count = 0; count < 1000; count++) writeAs(platform, 42, 41, `Message ${count}`)
      await openRoom(stage)
      await phone.play(recordFrameTimes)
      const pages: number[] = []
      // Opening the room showed 30 messages, so the first round waits for the 60th. The 33 rounds
      // end at 1,020, so the room must hold at least 20 messages besides the 1,000 written above.
      for (let count = 60; count <= 1020; count += 30) {
        // `bench.frame` is read after the wait, so it belongs to the page of messages that has
        // just been drawn.
        pages.push(
          await phone.play(`${toTop}; return (await bench.drawn('${nth(count)}')) - bench.frame`),
        )
      }
      const keystroke = await phone.longestTask(() => phone.show(type('textarea', 'H'), 'textarea'))
      const message = await phone.longestTask(() => {
        writeAs(platform, 42, 41, 'One more')
        return phone.show('', nth(1021))
      })
      return {
        'from its frame to the second page': ms(pages[0]!),
        'to the last one': ms(pages.at(-1)!),
        'longest task of a keystroke': ms(keystroke),
        'of a new message': ms(message),
      }
    },
  },

  'chat-reconnects': {
    about: 'an open room that loses its connection again and again',
    ...forMemory,
    isMember: true,
    async measure(stage) {
      const { phone, platform } = stage
      async function reconnect(round: number) {
        platform.broker.cut()
        // Written while the connection is cut, so the message shows that the room has caught up.
        // The full stop matters: without it, "Round 1" would also be found in "Round 10".
        writeAs(platform, 42, 41, `Round ${round}.`)
        await phone.show('', '.chat-reconnect')
        await phone.play(`${tap('.chat-reconnect')}
          await bench.until('[role=log]', (log) => log.textContent.includes('Round ${round}.'))`)
      }
      await openRoom(stage)
      // Take the memory after the first reconnect as the baseline. Some growth after it is normal, because
      // the browser compiles more code meanwhile.
      await reconnect(1)
      const first = await phone.memory()
      for (let round = 2; round <= 20; round++) await reconnect(round)
      return { 'memory after one': megabytes(first), 'after 20': megabytes(await phone.memory()) }
    },
  },
}
