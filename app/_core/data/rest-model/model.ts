import type { NamesOf, Values } from '../address-template'
import { createLists } from './lists'
import { createRecords, type RecordOptions } from './records'
import { createRequests, type RestService } from './requests'
import type { RestModel } from './types'

interface ModelOptions<T> extends RecordOptions<T> {
  /** false: asked without the session, whoever is signed in. */
  hasAuthentication?: false
}

/**
 * The models of a service. A model is its address, with the keys of its records and the fields of its
 * query, and the type of its records:
 *
 *     const HubsTags = hub('/hubs/{hubsSlug}/tags/{hubsTagsSlug}{?limit,page}').of<HubTag>()
 *
 * The last key is the record's own, here its `slug`.
 */
export const restService =
  (service: RestService) =>
  <const Template extends string>(template: Template) => ({
    of: <T extends object>(options: ModelOptions<T> = {}) =>
      createModel<T, Values<NamesOf<Template>>>(service, template, options),
  })

function createModel<T extends object, Params extends object>(
  service: RestService,
  template: string,
  options: ModelOptions<T>,
): RestModel<T, Params> {
  const requests = createRequests(service, template, options.hasAuthentication)
  const records = createRecords<T>(requests, options)
  const lists = createLists<T, Params>(requests, records)
  return {
    query: lists.query,
    get: async (params) => records.receiveOne(await requests.send('GET', params)),
    create: records.create,
    list: (items = [], keys) => lists.make(items.map(records.create), keys),
    nested: lists.nested,
  }
}
