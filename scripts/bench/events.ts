import { go } from './actions.ts'
import { megabytes, ms, type Scene } from './scene.ts'

const withMap = ['events/family-evening', '.map-card'] as const
const withStream = ['events/night-shift-live', '.video-js'] as const

/** Opens an event for the first time, and then goes to and fro between a map and a stream. */
export const event: Scene = {
  about: 'an event with its map, and twenty more with a map or a stream',
  slowdown: 4,
  isMember: true,
  async measure({ phone }) {
    await phone.start('pages/faq', 'details')
    const [text, map] = await phone.fromAnswer(
      '/events/family-evening',
      go(withMap[0]),
      '.event .card',
      withMap[1],
    )
    const visit = ([path, part]: readonly [string, string]) => phone.show(go(path), part)
    async function toAndFro() {
      await visit(withStream)
      await visit(withMap)
    }

    await toAndFro()
    const first = await phone.memory()
    for (let count = 0; count < 10; count++) await toAndFro()
    return {
      'from the answer to the screen': ms(text),
      'to its map': ms(map),
      'more memory after twenty': megabytes((await phone.memory()) - first),
    }
  },
}
