import { shallowReactive } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { type MarkupNode, parseMarkup, readNodes } from '@/_core/markup/markup-tree'
import { widgets } from './widgets'

/** The number of elements in the first part of a page, which is enough to fill a screen. */
const elementsInFirstPart = 40
/**
 * The number of elements in each further part of a page. The browser renders so many without a noticeable
 * delay.
 */
const elementsPerPart = 200

/** Parses a page in parts. The first part is available at once, so that long pages appear quickly, too. */
export function useMarkupParts(markup: string, selector?: string) {
  const { signal } = useLifetime()
  const unread = parseMarkup(markup, selector)
  const parts = shallowReactive<MarkupNode[][]>([])
  const read = (count: number) => parts.push(readNodes(unread.splice(0, count), widgets))

  read(elementsInFirstPart)
  void (async () => {
    while (unread.length > 0) {
      // Let the browser render the previous part before reading the next one.
      await pause(16)
      if (signal.aborted) return
      read(elementsPerPart)
    }
  })()
  return parts
}
