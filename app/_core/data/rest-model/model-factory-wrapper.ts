import type { NamesOf, Values } from '../address-template'
import { createLists } from './lists'
import type { ModelWith, NamedAction, NamedActions, Operations } from './operations'
import { createRecords, type RecordOptions } from './records'
import { createRequests, type RequestOptions, type RestService } from './requests'
import type { RestList, RestModel } from './types'

type ModelOptions<T> = RequestOptions<T> & RecordOptions<T>

/**
 * Declares the models of a service. A model consists of a URL template, with path and query parameters,
 * and the type of its records:
 *
 *     const HubsTags = hub('/hubs/{hubsSlug}/tags/{hubsTagsSlug}{?limit,page}').of<HubTag>()
 *
 * The last path parameter is the record's own key, here its `slug`: a tag without a slug is invalid. To
 * add operations to a model, use `.with({ instance, list, namedActions })`.
 */
export const ModelFactoryWrapper =
  (service: RestService) =>
  <const Template extends string>(uriTemplate: Template) => ({
    of<T extends object>(options: ModelOptions<T> = {}) {
      type Params = Values<NamesOf<Template>>
      return {
        ...buildFactory<T, Params>(service, uriTemplate, options),
        with: <
          Instance extends object,
          List extends object,
          const Named extends NamedActions = Record<never, never>,
        >(
          operations: Operations<T, Params, Instance, List, Named>,
        ) =>
          buildFactory(service, uriTemplate, options, operations) as unknown as ModelWith<
            T & Instance,
            Params,
            RestList<T & Instance, Params> & List,
            Named
          >,
      }
    },
  })

function buildFactory<T extends object, Params extends object>(
  service: RestService,
  uriTemplate: string,
  options: ModelOptions<T>,
  { instance, list, namedActions = {} }: Operations<T, Params, object, object, NamedActions> = {},
): RestModel<T, Params> {
  const requests = createRequests(service, uriTemplate, options)
  const records = createRecords<T>(requests, options, instance)
  const lists = createLists<T, Params>(requests, records, list)

  const createGetCall = (values: Params) => ({
    method: 'GET',
    values,
    settings: requests.actions.get,
  })
  const perform =
    ({ method, url, isArray, ...settings }: NamedAction) =>
    (values: object) =>
      (isArray ? lists : records).read({ method, url, values, settings })
  const named = Object.entries(namedActions).map(
    ([name, action]) => [name, perform(action)] as const,
  )

  return {
    query: lists.query,
    get: (params) => records.read(createGetCall(params)),
    probe: (params) => requests.send(createGetCall(params)),
    create: records.create,
    list: (items = [], keys) => lists.make(items.map(records.create), keys),
    nested: lists.nested,
    nestedRecord: lists.nestedRecord,
    ...Object.fromEntries(named),
  }
}
