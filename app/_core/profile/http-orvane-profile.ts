import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import type { HttpResponse } from '../http/request'
import { type Fields, isRecord } from '../kernel/fields'
import { service } from '../kernel/service'
import { type Operation, operations } from './http-orvane-profile.operations'

type Argument<Name> = Name extends 'params' | 'unsent'
  ? Fields
  : Name extends 'data'
    ? unknown
    : string | number

type Client<Table> =
  Table extends Operation<infer Names, infer Body>
    ? (...values: { [At in keyof Names]?: Argument<Names[At]> }) => Promise<HttpResponse<Body>>
    : { [Name in keyof Table]: Client<Table[Name]> }

let options: { api?: string; endpoint?: string } = {}

export const HttpOrvaneProfileProvider = {
  /** Sets the URL of the profile service. Has no effect once the client has been used. */
  setOptions(value: { api: string; endpoint?: string }) {
    if (!isRecord(value)) {
      throw new Error(
        `Profile Module: The "setOptions" method from ProfileProvider accepts only one argument and it's an object.`,
      )
    }
    if (!('api' in value)) {
      throw new Error(`Profile Module: The "api" value, with the server URL weren't provided.`)
    }
    options = { ...value }
  },
}

/** The client for version 2 of the profile service. Each operation returns the whole response. */
export const HttpOrvaneProfile = service('HttpOrvaneProfile', () => {
  const { api = ENVIRONMENT.api.profileV2.replace(/\/$/, ''), endpoint = '' } = options
  /**
   * Caches lists of choices, such as countries, by their URL. They stay in the language of the first request.
   */
  const enumerations = new Map<string, Promise<HttpResponse>>()

  function send({ request, names, config }: Operation, values: unknown[]) {
    const given: Fields = Object.fromEntries(names.map((name, at) => [name, values[at]]))
    const [method, path = ''] = request.split(' ')
    const url = api + endpoint + fillPath(path, given)
    if (!names.includes('language')) {
      return http.request({
        ...config,
        method,
        url,
        params: given.params as Fields,
        data: given.data,
      })
    }
    if (!enumerations.has(url)) {
      const headers = { 'Accept-Language': given.language as string }
      const answer = http.get(url, { ...config, headers })
      enumerations.set(url, answer)
      answer.catch(() => enumerations.delete(url))
    }
    return enumerations.get(url)
  }

  function build(table: object): unknown {
    if ('request' in table) return (...values: unknown[]) => send(table as Operation, values)
    return Object.fromEntries(Object.entries(table).map(([name, part]) => [name, build(part)]))
  }
  return build(operations) as Client<typeof operations>
})

function fillPath(path: string, given: Fields) {
  const segment = (name: string) => encodeURIComponent(String(given[name] ?? ''))
  return path
    .replace(/\[(\{(\w+)\}\/)\]/g, (_, part, name) => (segment(name) ? part : ''))
    .replace(/\{(\w+)=?(\w*)\}/g, (_, name, otherwise) => segment(name) || otherwise)
}
