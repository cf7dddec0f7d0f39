import { beforeEach, expect, it } from 'vitest'
import { localDeployment } from '../../settings/deployment.ts'
import { createPlatform } from '../platform.ts'
import type { Gaps } from './sparse.ts'

const platform = createPlatform()
const headers = { 'X-ORVN-Cavora': 'demo', 'X-ORVN-Country': 'be', 'X-ORVN-Language': 'en' }
const ask = (path: string) =>
  platform.fetch(new Request(localDeployment.CAVORA_API_HOST + path, { headers }))
const read = async (path: string) => (await ask(path)).json()

const news = '/qln/v2/hubs/demo/news'
const identity = { id: 1, slug: 'spring' }
const tag = { id: 2, slug: 'care' }

beforeEach(() => {
  platform.reset()
  platform.responseMode = 'sparse'
  const content = { title: 'Spring', content: '<p>At last.</p>' }
  platform.records.news = [
    { ...identity, type: 'NEWS', status: 'PUBLISHED', content, tags: [{ ...tag, name: 'Care' }] },
  ]
})

it.each<[Partial<Gaps>, object]>([
  [{}, {}],
  [{ as: 'null' }, { type: null, status: null, content: null, tags: null }],
  [{ keepsNested: true }, { content: {}, tags: [tag] }],
  [
    { as: 'null', keepsNested: true },
    {
      type: null,
      status: null,
      content: { title: null, content: null },
      tags: [{ ...tag, name: null }],
    },
  ],
  [{ kept: ['content.title', 'tags'] }, { content: { title: 'Spring' }, tags: [tag] }],
])(
  'removing optional fields, with the options %j, reduces a news article to its id, its slug and %j',
  async (gaps, rest) => {
    Object.assign(platform.gaps, gaps)
    expect(await read(news)).toEqual([{ ...identity, ...rest }])
    expect(await read(`${news}/spring`)).toEqual({ ...identity, ...rest })
  },
)

it('removing optional fields does not change the total of a list, the pagination header or an error', async () => {
  const { courses, total } = await read('/qln/v1/course')
  expect([courses[0], courses.length]).toEqual([{ id: 12, slug: 'first-aid' }, total])
  expect((await ask(news)).headers.get('X-Orvn-Pagination')).toContain('total-elements=1')
  expect(await read(`${news}/autumn`)).toEqual({ error: 'NOT_FOUND', message: 'autumn' })
})

it('the platform no longer removes optional fields from records after a reset', async () => {
  platform.reset()
  expect(await read(news)).toEqual(platform.records.news.slice(0, 20))
})
