// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Data } from './data'

const platform = usePlatform()
const settings = 'GET /qln/v2/hubs/demo/settings'
const start = () => Data().bootstrap({ hubsSlug: 'demo', countriesSlug: 'be' })

beforeEach(() => void (scope.hub = undefined))
afterEach(resetServices)

it.each([[null], ['<html>'], [{}], [[null, { value: 'true' }, { type: 5 }]]])(
  'the app starts even if the settings, language names and regions are %j, but approves nobody',
  async (body) => {
    for (const read of [settings, 'GET /cavora-mobile/language', 'GET /qln/v1/instance/region']) {
      platform.answer(read, { status: 200, body })
    }
    const { hub, languages, regions } = await start()
    expect([hub.settings, languages, regions]).toEqual([{}, {}, []])
    expect(scope.isApproved).toBeUndefined()
  },
)

it('ignores invalid items among the settings and languages of a hub', async () => {
  const pairs = [{ value: 'true' }, null, { type: 'INVITE_ONLY', value: 'true' }]
  const languages = [null, { tag: 'fr' }, { language: 'Frysk' }, { tag: 'nl', language: 'Dutch' }]
  platform.answer(settings, { status: 200, body: pairs })
  platform.answer('GET /cavora-mobile/language', { status: 200, body: { languages } })
  await start()
  expect(scope.hub?.settings?.inviteOnly).toBe(true)
  expect(scope.languages).toEqual({ nl: 'Dutch' })
})
