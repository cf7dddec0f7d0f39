import { shallowReactive } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { type MarkupNode, openMarkup, readNodes } from '@/_core/markup/markup-tree'
import { widgets } from './widgets'

/** What fills a screen, and what is drawn in a moment that nobody notices; in elements. */
const screenful = 40
const mouthful = 200

/** Reads a page so that its beginning stands at once, however long it is: the rest follows in parts. */
export function useMarkupParts(markup: string, selector?: string) {
  const { signal } = useLifetime()
  const unread = openMarkup(markup, selector)
  const parts = shallowReactive<MarkupNode[][]>([])
  const read = (count: number) => parts.push(readNodes(unread.splice(0, count), widgets))

  read(screenful)
  void (async () => {
    while (unread.length > 0) {
      // The screen is drawn in between.
      await pause(16)
      if (signal.aborted) return
      read(mouthful)
    }
  })()
  return parts
}
