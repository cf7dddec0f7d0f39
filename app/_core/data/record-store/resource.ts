import { reactive } from 'vue'
import type { Fields } from '../../kernel/fields'
import { onSessionEnd } from '../../session/session-lifetime'
import type { NamesOf, Values } from '../address-template'
import { createFinishedReads } from './finished-reads'
import { type Call, createRequests } from './requests'
import type { Resource, ResourceOptions } from './types'

const resources: { ejectAll(): void }[] = []

/** For another tenant, language or person nothing counts that was read before. */
export const clearRecordStore = () => resources.forEach((one) => one.ejectAll())
onSessionEnd(clearRecordStore)

/**
 * A resource of the older hub service: its address, with the ids of the records above it, and the type
 * of its records. What was read is kept: whoever asks for the same gets the same records.
 */
export const resource = <const Address extends string>(address: Address) => ({
  of: <T extends object>(options: ResourceOptions<T> = {}) =>
    createResource<T, Values<NamesOf<Address>> & Fields>(address, options),
})

function createResource<T extends object, Params extends Fields>(
  address: string,
  options: ResourceOptions<T>,
): Resource<T, Params> {
  const { addressOf, send } = createRequests(address, options)
  const reads = createFinishedReads<T | T[]>()

  async function read(call: Call) {
    const found = await reads.read(addressOf(call), call, () => send('GET', call))
    // Everybody gets a list of their own, with the same records.
    return reactive(Array.isArray(found) ? [...found] : found)
  }

  async function write(method: string, call: Call, payload?: object) {
    const written = await send(method, call, payload)
    reads.forget()
    return reactive(written)
  }

  const created = {
    findAll: (params, options) => read({ ...options, params }),
    find: (id, options) => read({ ...options, id }),
    create: (payload, options = {}) => write('POST', options, payload),
    update: (id, payload, options) => write('PUT', { ...options, id }, payload),
    destroy: (id, options) => write('DELETE', { ...options, id }),
    ejectAll: reads.forget,
  } as Resource<T, Params>
  resources.push(created)
  return created
}
