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
export interface Operation<Names extends string[] = string[], Answer = unknown> {
  request: `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`
  names: Names
  config?: RequestOptions & { expects?: Expectation<Answer> }
}

const row = <const Names extends string[], Answer>(
  request: Operation['request'],
  names: Names,
  config?: Operation<Names, Answer>['config'],
): Operation<Names, Answer> => ({ request, names, config })

const flag = { hasAuthentication: true }
const query = (path: `/${string}`) => ({ query: row(`GET ${path}`, ['params'], flag) })

const itemsOfEntity = <const IdItem extends string>(family: string, idItem: IdItem) => ({
  get: row(`GET /{idEntity}/${family}`, ['params', 'idEntity'], flag),
  create: row(`POST /{idEntity}/${family}`, ['data', 'idEntity']),
  update: row(`PUT /{idEntity}/${family}/{${idItem}}`, ['data', idItem, 'idEntity']),
  destroy: row(`DELETE /{idEntity}/${family}/{${idItem}}`, [idItem, 'idEntity']),
})

/** All requests that the client for version 2 of the profile service can send. */
// prettier-ignore
export const operations = {
  get: row('GET /{id}', ['params', 'id'], flag),
  create: row('POST /', ['data']),
  update: row('PUT /', ['data']),
  deactivate: row('DELETE /{id}', ['id']),

  invite: { create: row('PUT /invite/', ['data']) },
  avatar: { update: row('PUT /[{idEntity}/]avatar/', ['data', 'idEntity']) },
  cover: { update: row('PUT /[{idEntity}/]cover/', ['data', 'idEntity']) },
  searchIndex: { create: row('PUT /index', []), destroy: row('DELETE /index', []) },
  privacy: {
    get: row('GET /privacy', ['params'], flag),
    update: row('PUT /privacy/[{fieldname}/]{id}', ['data', 'fieldname', 'id'], { headers: { 'content-type': 'text/plain' } }),
  },
  biography: {
    get: row('GET /persons/biography', ['params'], flag),
    create: row('POST /persons/biography', ['data']),
    destroy: row('DELETE /persons/biography/{i18n}', ['i18n']),
  },
  languages: {
    get: row('GET /persons/{idEntity}/languages', ['unsent', 'idEntity'], flag),
    create: row('POST /persons/{idEntity}/languages', ['data', 'idEntity']),
    update: row('PUT /persons/{idEntity}/languages/{idLanguage}', ['data', 'idLanguage', 'idEntity']),
    destroy: row('DELETE /persons/{idEntity}/languages/{idLanguage}', ['idLanguage', 'idEntity']),
  },
  contacts: {
    get: row('GET /[{idEntity}/]contacts', ['params', 'idEntity'], flag),
    create: row('POST /[{idEntity}/]contacts', ['data', 'idEntity']),
    update: row('PUT /[{idEntity}/]contacts/{idContact}', ['data', 'idContact', 'idEntity']),
    destroy: row('DELETE /[{idEntity}/]contacts/{idContact}', ['idContact', 'idEntity']),
  },
  addresses: itemsOfEntity('addresses', 'idAddress'),
  works: itemsOfEntity('works', 'idWork'),
  educations: itemsOfEntity('educations', 'idEducation'),

  organizations: {
    create: row('POST /organizations', ['data']),
    update: row('PUT /organizations/{idOrganization}', ['data', 'idOrganization']),
    specialties: { query: row('GET /specialties/', [], flag) },
    teams: {
      create: row('POST /organizations/{idEntity}/teams', ['data', 'idEntity']),
      update: row('PUT /organizations/{idEntity}/teams/{idTeam}', ['idEntity', 'idTeam', 'data']),
      list: row('GET /organizations/{idProfile}/teams', ['idProfile'], flag),
      get: row('GET /organizations/{idProfile}/teams/{idTeam}', ['idProfile', 'idTeam'], flag),
      invite: row('POST /organizations/{idProfile}/teams/{idTeam}/connection', ['data', 'idProfile', 'idTeam'], flag),
      removeMember: row('DELETE /organizations/{idProfile}/teams/{idTeam}/connection/{idMember}', ['idProfile', 'idTeam', 'idMember'], flag),
    },
  },
  persons: { ...query('/persons/search'), suggestions: query('/persons/suggestions') },
  professionals: {
    activate: row('POST /professionals', []),
    deactivate: row('DELETE /professionals', []),
    specialties: {
      query: row('GET /professionals/{idEntity=me}/specialties', ['params', 'idEntity'], flag),
      create: row('POST /professionals/me/specialties', ['data']),
      destroy: row('DELETE /professionals/me/specialties/{idSpecialty}', ['idSpecialty']),
    },
    licenses: {
      ...query('/professionals/license'),
      create: row('POST /professionals/license', ['data']),
      update: row('PUT /professionals/license/{idLicense}', ['data', 'idLicense']),
      destroy: row('DELETE /professionals/license/{idLicense}', ['idLicense']),
    },
  },
  account: { switch: row('PUT /switch/{idEntity}', ['idEntity']), invite: row('POST /invite', ['data']) },
  connections: {
    create: row('POST /connections/{idConnection}', ['idConnection']),
    destroy: row('DELETE /connections/{idConnection}', ['idConnection']),
    active: { ...query('/connections/active'), create: row('POST /connections/active', ['data']) },
    blocked: query('/connections/blocked'),
    search: query('/connections/search'),
    total: query('/connections/total'),
    waiting: query('/connections/waiting'),
    block: {
      create: row('POST /connections/{idConnection}/block', ['idConnection']),
      destroy: row('DELETE /connections/{idConnection}/block', ['idConnection']),
    },
  },

  enumerator: {
    country: row('GET /locations/country', ['language'], { expects: aList<LocationCountry>('isoCode') }),
    timezone: row('GET /locations/timezone', ['language'], { expects: aList<LocationTimezone>('key') }),
    doctorTypes: row('GET /professionals/types', ['language']),
    specialties: row('GET /specialties', ['language']),
  },
}
