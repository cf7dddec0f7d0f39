import { afterEach, beforeEach, expect, it } from 'vitest'
import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import type { Request } from '../http/request'
import {
  OrvaneChain,
  OrvaneChainPagination,
  OrvaneFiles,
  OrvaneNotifications,
  OrvaneProfile,
  OrvaneTranslate,
} from './small-services'

const { api } = ENVIRONMENT
const { adapter } = http.defaults

let data: unknown
let seen: Request

beforeEach(() => {
  data = {}
  http.defaults.adapter = async (config) => {
    seen = config
    const headers = { 'x-orvn-pagination': 'total-pages=2' }
    return { status: 200, statusText: '', headers, data, config }
  }
})
afterEach(() => {
  http.defaults.adapter = adapter
})

it.each([
  [() => OrvaneFiles().one('', 55).get(), 'GET', `${api.filesV1}/55`],
  [
    () => OrvaneProfile().one('profiles', 'a/b').all('contacts').post({}),
    'POST',
    `${api.profileV3}/profiles/a%2Fb/contacts`,
  ],
  [
    () => OrvaneProfile().all('contacts').of({ id: 3, token: 'x' }).remove(),
    'DELETE',
    `${api.profileV3}/contacts/3`,
  ],
  [
    () => OrvaneNotifications().all('settings').of({ uuid: 'u1' }).put({}),
    'PUT',
    `${api.notification}settings/u1`,
  ],
  [
    () => OrvaneChain().all('executions').of({ id: 3, token: 't1' }).patch({}),
    'PATCH',
    `${api.chain}executions/t1`,
  ],
])('%s', async (call, method, url) => {
  await call()
  expect([seen.method?.toUpperCase(), seen.url]).toEqual([method, url])
})

it('unwraps the list of languages and no other answer', async () => {
  data = { languages: [{ tag: 'en' }] }
  expect(await OrvaneTranslate().all('language').getList()).toEqual([{ tag: 'en' }])
  expect(await OrvaneTranslate().all('language').get()).toEqual(data)
  await expect(OrvaneTranslate().all('PRODUCTION').getList()).rejects.toThrow('No list')
})

it('names the app to the chain service and hands out its page counts', async () => {
  data = [{ token: 't1' }]
  const answer = await OrvaneChainPagination().all('executions-completed').getList({ page: 0 })
  expect(answer).toMatchObject({ data, headers: { 'x-orvn-pagination': 'total-pages=2' } })
  expect(seen.headers.toJSON()).toMatchObject({
    'X-Orvn-App-Name': 'orvane-cavora',
    'X-Orvn-App-Platform': 'mobile',
    'X-Orvn-App-Version': '2.25.0',
  })
  expect(await OrvaneChain().all('executions').getList()).toEqual(data)
})
