import { beforeEach, describe, expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { OC_Course, OC_IN_RE_Language, OC_Instance } from './cavora-v1'
import { clearRecordStore } from './record-store/resource'

const platform = usePlatform()

beforeEach(() => {
  clearRecordStore()
  changeDefaultHeaders(tenantHeaders, {
    'X-ORVN-Cavora': 'demo',
    'X-ORVN-Country': 'ww',
    'X-ORVN-Language': 'en',
  })
})

it('reads the hub, whose country takes the place of the one in the address', async () => {
  const [hub] = await OC_Instance.findAll()
  expect(hub).toMatchObject({ slug: 'demo', legalName: 'Ravelinde Academy vzw' })
  expect(tenantHeaders['X-ORVN-Country']).toBe('be')
})

it('reads the languages, which come as bare tags, once', async () => {
  const { id: instanceId, country } = platform.records.hub
  const read = () => OC_IN_RE_Language.findAll({ instanceRegionId: 'public', instanceId, country })
  const [languages, again] = await Promise.all([read(), read()])
  expect(languages.map(({ value }) => value)).toEqual(platform.records.hubLanguages)
  expect(again[1]).toBe(languages[1])
  await read()
  expect(platform.requests).toHaveLength(1)
  expect(platform.requests[0]?.query.toString()).toBe(`instanceId=${instanceId}&country=${country}`)
})

describe('the course list', () => {
  it('is what the service sent, with room for what widgets know', async () => {
    const courses = await OC_Course.findAll()
    expect(courses).toHaveLength(platform.records.courses.length)
    expect(courses[0]).toMatchObject({ slug: 'first-aid', isDummy: false, ui: {} })
  })

  it('holds a placeholder while the hub has no course', async () => {
    platform.records.courses = []
    expect(await OC_Course.findAll()).toMatchObject([{ id: 0, slug: 'no-course', isDummy: true }])
  })

  it('fails when there is none in the answer, and is asked for again', async () => {
    platform.answer('GET /qln/v1/course', { status: 200, body: {}, times: 1 })
    await expect(OC_Course.findAll()).rejects.toThrow('no list of courses')
    expect(await OC_Course.findAll()).not.toHaveLength(0)
  })
})
