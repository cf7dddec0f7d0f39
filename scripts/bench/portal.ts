/*
 * Measures the news in two forms: a few cards with very long texts, and very many cards with short
 * ones. Both scenes first replace the platform's news through `writeNews`, and only then open the
 * app, so that it reads the new records.
 */
import type { Records } from '../../platform/records/records.ts'
import { go, scrollTo } from './actions.ts'
import { ms, type Scene } from './scene.ts'

const paragraph = `<p>Walk the corridor <strong>once</strong> without doing anything: you hear more
than you see. <a href="https://example.org/night">More on that</a>, for all who work at night.</p>`
/**
 * `repeat` drops the fraction: 50,000 / 179 characters = 279.3, which gives 279 copies.
 */
const longText = `${paragraph.repeat(50_000 / paragraph.length)}<img src="images/orvane-cavora-logo.svg">`

function writeNews({ news }: Records, count: number, text: string) {
  // Empties the array in place, so the platform keeps the same array, and takes its first record
  // as the pattern for the new ones.
  const [first] = news.splice(0)
  for (let id = 1; id <= count; id++) {
    news.push({
      ...first!,
      id,
      slug: `news-${id}`,
      content: { title: `News ${id}`, content: text },
    })
  }
}

export const portal: Record<string, Scene> = {
  cards: {
    about: 'a page of 10 cards whose records hold 50 KB of HTML each',
    slowdown: 4,
    async measure({ phone, platform }) {
      writeNews(platform.records, 10, longText)
      await phone.open('pages/faq', 'details')
      const [page] = await phone.fromAnswer('/news', go('news'), 'li:nth-child(10) .card')
      return { 'from the answer to the screen': ms(page) }
    },
  },
  'many-cards': {
    about: 'scrolling the tags screen to 300 cards',
    slowdown: 4,
    runs: 1,
    async measure({ phone, platform }) {
      writeNews(platform.records, 300, paragraph)
      await phone.open('tags', '.card')
      // The last card exists only because `writeNews` made 300 records; both numbers must change
      // together.
      const frame = await phone.longestFrame(() => phone.play(scrollTo('.cards > :nth-child(300)')))
      return { 'longest frame': ms(frame) }
    },
  },
}
