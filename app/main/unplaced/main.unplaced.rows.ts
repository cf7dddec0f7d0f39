import { vi } from 'vitest'
import { HubsEvents, HubsNews } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { row } from '@/_core/ui/unplaced-row.testing'
import Home from './main.home.mobile.unplaced.vue'
import Events from './main.introduction.events.mobile.unplaced.vue'
import News from './main.introduction.news.mobile.unplaced.vue'
import Frame from './main.mobile.unplaced.vue'

/** Makes the mocked service return a list of news or events with the given titles. */
const answer =
  (model: { query(params: never): unknown }, ...titles: string[]) =>
  () => {
    const page = titles.map((title, id) => ({ id, slug: `record-${id}`, content: { title } }))
    vi.spyOn(model, 'query').mockResolvedValue(Object.assign(page, { isLast: true }))
  }

export default [
  row(Home, { inputs: {}, shows: ['Home'] }),
  row(Frame, {
    inputs: {},
    prepare: () => (scope.state.title = 'A screen'),
    shows: ['A screen', 'Menu'],
    hides: ['Feed'],
  }),
  row(News, { inputs: {}, prepare: answer(HubsNews, 'New dolls'), shows: ['News', 'New dolls'] }),
  row(Events, {
    inputs: {},
    prepare: answer(HubsEvents, 'Open day'),
    shows: ['Events', 'Open day'],
  }),
  row(Events, {
    when: 'without events',
    inputs: {},
    prepare: answer(HubsEvents),
    shows: ['No Events Available'],
  }),
]
