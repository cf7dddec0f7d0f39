import { reactive } from 'vue'
import type { Fields } from '../../kernel/fields'
import { onSessionEnd } from '../../session/session-lifetime'
import type { NamesOf, Values } from '../address-template'
import { createReadCache } from './read-cache'
import { type Call, createRequests } from './requests'
import type { Resource, ResourceConfig } from './types'

export const resources: Resource<Fields, Fields>[] = []

/** Clears the whole cache. Needed when the tenant, the language or the user changes. */
export const clearRecordStore = () => resources.forEach((one) => one.ejectAll())
onSessionEnd(clearRecordStore)

/**
 * Marks all cached responses as outdated, so that the next call for each sends a request. If that fails, for
 * example while offline, the call returns the cached response.
 */
export const expireRecordStore = () => resources.forEach((one) => one.expireAll())

/**
 * Declares a resource of the older hub service: its path, with the ids of parent records in braces, and the
 * type of its records. Responses are cached, so that all callers share the same records.
 */
export const resource = <const Address extends string>(address: Address) => ({
  of: <T extends object>(options: ResourceConfig<T> = {}) =>
    createResource<T, Values<NamesOf<Address>> & Fields>(address, options),
})

function createResource<T extends object, Params extends Fields>(
  address: string,
  options: ResourceConfig<T>,
): Resource<T, Params> {
  // Prepare a resource only when it is first used, because the start of the app needs few of them.
  let createdRequests: ReturnType<typeof createRequests<T>> | undefined
  const requests = () => (createdRequests ??= createRequests(address, options))
  const records = createReadCache<T>()
  const lists = createReadCache<T[]>()

  function ejectAll() {
    records.clear()
    lists.clear()
  }

  function expireAll() {
    records.expire()
    lists.expire()
  }

  async function readRecord(call: Call) {
    return reactive(
      await records.read(requests().addressOf(call), call, () => requests().askRecord(call)),
    )
  }

  async function readList(call: Call) {
    // Each caller gets its own list, with the same records.
    return reactive([
      ...(await lists.read(requests().addressOf(call), call, () => requests().askList(call))),
    ])
  }

  // Clear the cache even if the write fails: the service may have changed something.
  async function write(method: string, call: Call) {
    const saved = await requests().write(method, call).finally(ejectAll)
    return saved && reactive(saved)
  }

  const created = {
    address,
    options,
    cachedReads: () => [...lists.all(), ...records.all()],
    findAll: (params, options) => readList({ ...options, params }),
    find: (id, options) => readRecord({ ...options, id }),
    findAllOf: (id, options) => readList({ ...options, id }),
    create: (payload, options) => write('POST', { ...options, payload }),
    update: (id, payload, options) => write('PUT', { ...options, id, payload }),
    destroy: (id, options) => write('DELETE', { ...options, id }),
    ejectAll,
    expireAll,
  } as Resource<T, Params>
  resources.push(created as Resource<Fields, Fields>)
  return created
}
