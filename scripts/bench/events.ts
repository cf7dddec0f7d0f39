/*
 * Measures the screens of two events, one with a map and one with a video stream. The first scene
 * times a single opening, and the second switches between both to see whether memory keeps
 * growing.
 */
import { go } from './actions.ts'
import { forMemory, megabytes, ms, type Scene } from './scene.ts'

const withMap = ['events/family-evening', '.map-card'] as const
const withStream = ['events/night-shift-live', '.video-js'] as const

export const eventScenes: Record<string, Scene> = {
  event: {
    about: 'the first event that is opened, with its map',
    slowdown: 4,
    isMember: true,
    async measure({ phone }) {
      // Start on a screen without a map, so that opening the event includes the work of showing
      // its first one.
      await phone.open('pages/faq', 'details')
      const [path, map] = withMap
      const answers = ['/events/family-evening', '/webinars/family-evening']
      // The two times belong to the two selectors, in the same order.
      const [text, all] = await phone.fromAnswer(answers, go(path), '.event .card', map)
      return { 'from the answers to the screen': ms(text), 'to its map': ms(all) }
    },
  },

  'many-events': {
    about: 'to and fro between an event with a map and one with a stream',
    ...forMemory,
    isMember: true,
    async measure({ phone }) {
      async function toAndFro() {
        // The stream comes first and the map last, so each step changes the URL, also from one
        // round to the next.
        for (const [path, part] of [withStream, withMap]) await phone.show(go(path), part)
      }
      await phone.open('pages/faq', 'details')
      // One round before the baseline keeps the cost of first opening both screens out of the
      // result. The ten rounds after it open two events each, hence twenty.
      await toAndFro()
      const first = await phone.memory()
      for (let count = 0; count < 10; count++) await toAndFro()
      // The reported memory grows a little even without a leak: most of it is code that the browser compiles
      // while the app runs.
      return { 'more memory after twenty': megabytes((await phone.memory()) - first) }
    },
  },
}
