import type { LocationCountry } from '../authentication/authorization-records'
import { aList, type Expectation } from '../http/expectations'
import type { RequestOptions } from '../http/request'
import type { Optional } from '../kernel/optional'

export type LocationTimezone = { key: string } & Optional<{ value: string }>

/**
 * A request that the profile client can send, with the names of the arguments that fill it. In the path,
 * "{id}" is replaced by the argument `id`. If that is missing, "{id=me}" becomes "me", and a part in square
 * brackets is left out. The argument `params` becomes the query, and `data` the body. A request with the
 * argument `language` loads a list of choices, such as countries.
 */
export interface Operation<Names extends string[] = string[], Body = unknown> {
  request: `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`
  names: Names
  config?: RequestOptions & { expects?: Expectation<Body> }
}

const operation = <const Names extends string[], Body>(
  request: Operation['request'],
  names: Names,
  config?: Operation<Names, Body>['config'],
): Operation<Names, Body> => ({ request, names, config })

const authenticated = { hasAuthentication: true }
const query = (path: `/${string}`) => ({
  query: operation(`GET ${path}`, ['params'], authenticated),
})

const itemsOfEntity = <const IdItem extends string>(family: string, idItem: IdItem) => ({
  get: operation(`GET /{idEntity}/${family}`, ['params', 'idEntity'], authenticated),
  create: operation(`POST /{idEntity}/${family}`, ['data', 'idEntity']),
  update: operation(`PUT /{idEntity}/${family}/{${idItem}}`, ['data', idItem, 'idEntity']),
  destroy: operation(`DELETE /{idEntity}/${family}/{${idItem}}`, [idItem, 'idEntity']),
})

/** All requests that the client for version 2 of the profile service can send. */
// prettier-ignore
export const operations = {
  get: operation('GET /{id}', ['params', 'id'], authenticated),
  create: operation('POST /', ['data']),
  update: operation('PUT /', ['data']),
  deactivate: operation('DELETE /{id}', ['id']),

  invite: { create: operation('PUT /invite/', ['data']) },
  avatar: { update: operation('PUT /[{idEntity}/]avatar/', ['data', 'idEntity']) },
  cover: { update: operation('PUT /[{idEntity}/]cover/', ['data', 'idEntity']) },
  searchIndex: { create: operation('PUT /index', []), destroy: operation('DELETE /index', []) },
  privacy: {
    get: operation('GET /privacy', ['params'], authenticated),
    update: operation('PUT /privacy/[{fieldname}/]{id}', ['data', 'fieldname', 'id'], { headers: { 'content-type': 'text/plain' } }),
  },
  biography: {
    get: operation('GET /persons/biography', ['params'], authenticated),
    create: operation('POST /persons/biography', ['data']),
    destroy: operation('DELETE /persons/biography/{i18n}', ['i18n']),
  },
  languages: {
    get: operation('GET /persons/{idEntity}/languages', ['unsent', 'idEntity'], authenticated),
    create: operation('POST /persons/{idEntity}/languages', ['data', 'idEntity']),
    update: operation('PUT /persons/{idEntity}/languages/{idLanguage}', ['data', 'idLanguage', 'idEntity']),
    destroy: operation('DELETE /persons/{idEntity}/languages/{idLanguage}', ['idLanguage', 'idEntity']),
  },
  contacts: {
    get: operation('GET /[{idEntity}/]contacts', ['params', 'idEntity'], authenticated),
    create: operation('POST /[{idEntity}/]contacts', ['data', 'idEntity']),
    update: operation('PUT /[{idEntity}/]contacts/{idContact}', ['data', 'idContact', 'idEntity']),
    destroy: operation('DELETE /[{idEntity}/]contacts/{idContact}', ['idContact', 'idEntity']),
  },
  addresses: itemsOfEntity('addresses', 'idAddress'),
  works: itemsOfEntity('works', 'idWork'),
  educations: itemsOfEntity('educations', 'idEducation'),

  organizations: {
    create: operation('POST /organizations', ['data']),
    update: operation('PUT /organizations/{idOrganization}', ['data', 'idOrganization']),
    specialties: { query: operation('GET /specialties/', [], authenticated) },
    teams: {
      create: operation('POST /organizations/{idEntity}/teams', ['data', 'idEntity']),
      update: operation('PUT /organizations/{idEntity}/teams/{idTeam}', ['idEntity', 'idTeam', 'data']),
      list: operation('GET /organizations/{idProfile}/teams', ['idProfile'], authenticated),
      get: operation('GET /organizations/{idProfile}/teams/{idTeam}', ['idProfile', 'idTeam'], authenticated),
      invite: operation('POST /organizations/{idProfile}/teams/{idTeam}/connection', ['data', 'idProfile', 'idTeam'], authenticated),
      removeMember: operation('DELETE /organizations/{idProfile}/teams/{idTeam}/connection/{idMember}', ['idProfile', 'idTeam', 'idMember'], authenticated),
    },
  },
  persons: { ...query('/persons/search'), suggestions: query('/persons/suggestions') },
  professionals: {
    activate: operation('POST /professionals', []),
    deactivate: operation('DELETE /professionals', []),
    specialties: {
      query: operation('GET /professionals/{idEntity=me}/specialties', ['params', 'idEntity'], authenticated),
      create: operation('POST /professionals/me/specialties', ['data']),
      destroy: operation('DELETE /professionals/me/specialties/{idSpecialty}', ['idSpecialty']),
    },
    licenses: {
      ...query('/professionals/license'),
      create: operation('POST /professionals/license', ['data']),
      update: operation('PUT /professionals/license/{idLicense}', ['data', 'idLicense']),
      destroy: operation('DELETE /professionals/license/{idLicense}', ['idLicense']),
    },
  },
  account: { switch: operation('PUT /switch/{idEntity}', ['idEntity']), invite: operation('POST /invite', ['data']) },
  connections: {
    create: operation('POST /connections/{idConnection}', ['idConnection']),
    destroy: operation('DELETE /connections/{idConnection}', ['idConnection']),
    active: { ...query('/connections/active'), create: operation('POST /connections/active', ['data']) },
    blocked: query('/connections/blocked'),
    search: query('/connections/search'),
    total: query('/connections/total'),
    waiting: query('/connections/waiting'),
    block: {
      create: operation('POST /connections/{idConnection}/block', ['idConnection']),
      destroy: operation('DELETE /connections/{idConnection}/block', ['idConnection']),
    },
  },

  enumerator: {
    country: operation('GET /locations/country', ['language'], { expects: aList<LocationCountry>('isoCode') }),
    timezone: operation('GET /locations/timezone', ['language'], { expects: aList<LocationTimezone>('key') }),
    doctorTypes: operation('GET /professionals/types', ['language']),
    specialties: operation('GET /specialties', ['language']),
  },
}
