import { expect, it } from 'vitest'
import {
  changeDefaultHeaders,
  parseChangeHeaders,
  suppressCountry,
  tenantHeaders,
} from './tenant-headers'

it('takes the headers from the current screen, without a suppressed country until the next bootstrap', () => {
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
