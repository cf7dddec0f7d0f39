import { expect, it } from 'vitest'
import { endSession } from '../../session/session-lifetime'
import { useService } from '../for-tests'
import { createRestClient } from '../rest-client'
import { createAnswerCache, HandlerRestClientCache } from './handler-rest-client-cache'

const service = useService()

it('caches GET requests until the session ends, and sends every write', async () => {
  const base = createRestClient({ address: 'https://example.org', idField: 'id' })
  HandlerRestClientCache(base, createAnswerCache())
  const people = base.all('people')

  for (const page of [0, 0, 1]) await people.getList({ page })
  expect(service.seen).toHaveLength(2)
  for (const name of ['Ann', 'Ann']) await people.post({ name })
  expect(service.seen).toHaveLength(4)
  endSession()
  await people.getList({ page: 0 })
  expect(service.seen).toHaveLength(5)
})
