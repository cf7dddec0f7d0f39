import { expect, it } from 'vitest'
import {
  changeDefaultHeaders,
  parseChangeHeaders,
  suppressCountry,
  tenantHeaders,
} from './tenant-headers'

it("sends the hub, country and language from the current screen's URL, but no country between `suppressCountry` and the next load of the hub", () => {
  const country = () => tenantHeaders['X-ORVN-Country']
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Cavora': 'Demo', 'X-ORVN-Country': 'BE' })
  parseChangeHeaders({ hubsSlug: 'demo', countriesSlug: 'nl', languagesSlug: 'en' })
  expect(tenantHeaders).toEqual({
    'X-ORVN-Cavora': 'demo',
    'X-ORVN-Country': 'nl',
    'X-ORVN-Language': 'en',
  })

  suppressCountry()
  parseChangeHeaders({ countriesSlug: 'nl' })
  expect(country()).toBeUndefined()
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Country': 'be' })
  expect(country()).toBe('be')
})
