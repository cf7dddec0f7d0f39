import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { optionalList } from '../http/expectations'
import { isWaiting } from '../http/http-queue'
import { HttpFailure } from '../http/request'
import { resetServices } from '../kernel/service'
import { type ErrorReport, ErrorReports } from '../reports/error-reports'
import * as Store from './cavora-v1'
import * as Hub from './cavora-v2'
import { useService } from './for-tests'
import { OrvaneProfile } from './small-services'

const service = useService()
const page = '<!doctype html><h1>Welcome, room 12</h1>'
const hub = { hubsSlug: 'demo' }
const course = { params: { courseId: 12 } }
const contacts = () => OrvaneProfile().all('contacts')

let reports: ErrorReport[]
beforeEach(() => {
  reports = []
  ErrorReports.replace({ notify: (report) => void reports.push(report) })
  Store.clearRecordStore()
})
afterEach(() => {
  resetServices()
  vi.useRealTimers()
})

type Calls = [string, () => Promise<unknown>][]

const lists: Calls = [
  ['a resource', () => Store.OC_IN_Article.findAll()],
  ['a model', () => Hub.HubsNews.query(hub)],
  ['a small service', () => contacts().getList()],
]
const records: Calls = [
  ['a resource', () => Store.OC_IN_Article.find(7)],
  // An empty response must count as invalid, although the app adds the path parameters of the request to each
  // record.
  ['a model', () => Hub.HubsPages.get({ ...hub, hubsPagesId: 7 })],
  ['a small service', () => OrvaneProfile().get()],
]
const writes: Calls = [
  ['a resource', () => Store.OC_CO_Enroll.create({}, course)],
  // An empty response must not look like a saved record, although the app adds the path parameters of the
  // request to each record.
  ['a record', () => Hub.HubsNews.create(hub).save()],
  ['a list', async () => (await Hub.HubsNews.list([{}], hub).save())[0]],
  ['a small service', async () => (await contacts().post({}, optionalList('id')))[0]],
]

async function expectFailure(call: () => Promise<unknown>, data: unknown) {
  service.answer.data = data
  const failure = await call().catch((failure: unknown) => failure)
  expect(failure, JSON.stringify(data)).toBeInstanceOf(HttpFailure)
  expect(failure).toMatchObject({ status: 500, data: undefined })
}

const nonsense = [null, '', page, 7, {}, { error: 'OOPS' }, [null], [{}], ['text']]

it.each(lists)('a list request of %s returns only valid records, or fails', async (_, call) => {
  for (const data of [...nonsense, { total: 1, items: [{}] }]) await expectFailure(call, data)
  service.answer.data = [null, { id: 7 }, { name: 'Nobody' }]
  expect([...((await call()) as object[])]).toMatchObject([{ id: 7 }])
})

it.each(lists)('a list request of %s returns an empty list for a status 204', async (_, call) => {
  service.answer = { status: 204, data: '' }
  expect(await call()).toHaveLength(0)
})

it.each(records)('a record request of %s fails if the record is invalid', async (_, call) => {
  for (const data of [...nonsense, []]) await expectFailure(call, data)
  service.answer.data = { id: 7 }
  expect(await call()).toMatchObject({ id: 7 })
})

it('accepts a page that has content but no id', async () => {
  const page = { content: { title: 'Wiki', content: '<p>Look it up</p>' } }
  service.answer.data = page
  expect(await Hub.HubsPages.get({ ...hub, hubsPagesId: 'wiki' })).toMatchObject(page)
})

it.each(writes)(
  'a write to %s succeeds with any response but an HTML page, and returns the record if there is one',
  async (_, call) => {
    await expectFailure(call, page)
    for (const data of [
      '',
      null,
      {},
      [],
      [{}],
      { done: true },
      'OK',
      '<?xml version="1.0"?><Done/>',
    ]) {
      service.answer.data = data
      expect(await call()).toBeUndefined()
    }
    service.answer.data = { id: 7 }
    expect(await call()).toMatchObject({ id: 7 })
  },
)

it('rejects an HTML page in place of a list of language tags', () =>
  expectFailure(() => Store.OC_IN_RE_Language.findAll({ instanceRegionId: 'public' }), page))

describe('a response with an unexpected body is reported and leaves no outdated state', () => {
  it('reports an unexpected response body once, without its content', async () => {
    await expectFailure(() => OrvaneProfile().get(), page)
    service.answer.data = [{ id: 7 }, { name: 'room 12' }, null]
    await contacts().getList()
    expect(reports).toMatchObject([
      { metadata: { reason: 'Unexpected answer: page' } },
      { message: expect.stringMatching(/\/contacts$/) },
    ])
    expect(JSON.stringify(reports)).not.toContain('room 12')
  })

  it('ends the busy state of the app after an unexpected response body', async () => {
    vi.useFakeTimers()
    await expectFailure(() => OrvaneProfile().get(), null)
    await vi.runAllTimersAsync()
    expect(isWaiting.value).toBe(false)
  })

  it('clears the cache if a write gets an unexpected response body', async () => {
    await Store.OC_IN_Article.findAll()
    await expectFailure(() => Store.OC_IN_Article.create({}), page)
    service.answer.data = [{ id: 7 }, { id: 8 }]
    expect(await Store.OC_IN_Article.findAll()).toHaveLength(2)
  })
})
