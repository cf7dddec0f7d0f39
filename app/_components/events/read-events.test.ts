// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { CavoraEventsController } from './cavora-events/cavora-events.controller'
import { useEventScreen } from './events.testing'
import { useEventPages } from './read-events'

const { platform, show } = useEventScreen()
const events = 'GET /qln/v2/hubs/demo/events'

it.each([
  ['by the total number of events', undefined, 3],
  ['by a page that is not full, if the response has no total', [{ id: 1, slug: 'a' }], 1],
])('detects the end of the paged list of events %s', async (_, body, pages) => {
  if (body) platform.answer(events, { status: 200, body })
  const list = show(() => useEventPages(10))
  for (let count = 0; count < 5; count++) await list.loadMore()
  expect([platform.requestsTo(events).length, list.hasEnded]).toEqual([pages, true])
})

it.each([
  [3, false],
  [4, true],
])(
  'the events widget links to the full list only if the hub has events that are neither in the widget nor excluded from it (%i events: %s)',
  async (length, hasMore) => {
    platform.records.events.length = length
    const vm = show(() => CavoraEventsController([{ id: 301, slug: 'a', type: 'EVENTS' }], 2))
    await expect.poll(() => vm.events.map(({ id }) => id)).toEqual([305, 306])
    expect(vm.hasMore).toBe(hasMore)
  },
)

it('loads no events for the widget if the hub has disabled events, but still loads them for the full list', async () => {
  scope.hub!.settings!.disableEvents = true
  show(() => CavoraEventsController())
  await show(() => useEventPages(10)).loadMore()
  expect(platform.requestsTo(events)).toHaveLength(1)
})
