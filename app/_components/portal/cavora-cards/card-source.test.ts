// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { usePlatform } from '../../../../platform/for-unit-tests'
import type { ChosenAnswer } from '../../../../platform/requests'
import { cardSource, isName } from './card-source'

const platform = usePlatform()
beforeEach(() => void (scope.hub = { id: 7, slug: 'demo' }))

const allTags = 'dementia,first-aid,families,medication,night-shift,for-each-other'
const allTypes = 'blog,course,event,libraryFile,pages,product,step'

async function ask(inputs: object) {
  await cardSource(inputs, isName).read(0)
  const { path, query } = platform.requests.at(-1)!
  return [path.split('/')[5], ...['limit', 'tags', 'types'].map((name) => query.get(name))]
}

it.each([
  [{}, ['search', '6', allTags, allTypes]],
  [{ tags: 7, types: 'x', params: { limit: 'many' } }, ['search', '6', allTags, allTypes]],
  [
    { tags: ['a', { slug: 'b' }, null], types: ['BLOG', 'blog', {}] },
    ['search', '6', 'a,b', 'blog,blog'],
  ],
  [{ tags: ['a'], types: [''], params: { limit: 2, tags: 'b' } }, ['search', '2', 'a', null]],
  [{ type: 'events' }, ['events', '6', null, null]],
])(
  'a card widget with the inputs %j sends a request with this source, limit, tags and types: %j',
  async (inputs, request) => {
    expect(await ask(inputs)).toEqual(request)
  },
)

it('requests cards of any tag if the tags of the hub fail to load', async () => {
  platform.answer('GET /qln/v2/hubs/demo/tags', { status: 503 })
  expect(await ask({})).toEqual(['search', '6', null, allTypes])
})

it.each<[string, ChosenAnswer, string[]]>([
  ['the names of the tags once they have loaded', {}, ['First aid', 'gone']],
  ['the slugs if the names fail to load', { status: 503 }, ['first-aid', 'gone']],
])('a card widget that is given the slugs of tags shows %s', async (_, answer, names) => {
  platform.answer('GET /qln/v2/hubs/demo/tags', answer)
  const { tags, areTagsLoading } = cardSource(
    { tags: ['first-aid', 'gone'], hasTagsSelector: true },
    isName,
  )
  expect(areTagsLoading.value).toBe(true)
  await expect.poll(() => areTagsLoading.value).toBe(false)
  expect(tags.value.map(({ name }) => name)).toEqual(names)
})
