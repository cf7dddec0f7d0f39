import type { SessionToken } from '@/_core/session/session-token'
import type { TenantParams } from '@/_core/tenant/read-tenant'

/** The parts of the URL with which the app is opened. */
export interface Visit {
  /**
   * The URL of the screen. It begins with the hub, country and language, and contains neither the token nor
   * `doBootstrap`.
   */
  address: string
  /** The session token from the URL, which signs the user in. */
  token?: SessionToken
  /** Whether the URL contains `doBootstrap`, which makes the app load the hub's data again. */
  doBootstrap: boolean
}

/**
 * Splits a URL of the app into its parts. If the hub, country or language is missing, takes it from the
 * build's settings.
 */
export function readAddress(text: string, build: TenantParams): Visit {
  const [beforeFragment, fragment] = cut(isReadable(text) ? text : '', '#')
  const [path, query] = cut(beforeFragment, '?')
  const asked = new URLSearchParams(query)
  const rest = query
    .split('&')
    .filter((pair) => !/^(access_token|doBootstrap)\b/.test(pair))
    .join('&')
  const access_token = asked.get('access_token')
  const fragmentToken = extractToken(fragment)
  const place = fragmentToken ? '' : fragment
  return {
    address: withoutGaps(repairPath(path, build)) + (rest && `?${rest}`) + (place && `#${place}`),
    token: access_token ? { access_token } : fragmentToken,
    doBootstrap: asked.has('doBootstrap'),
  }
}

/** Returns the hub, country and language with which a complete URL of the app begins. */
export function readPrefix(address: string): TenantParams {
  const [, hubsSlug = '', countriesSlug = '', languagesSlug = ''] = address.split(/[/?#]/)
  return { hubsSlug, countriesSlug, languagesSlug }
}

/** Replaces the hub, country and language at the beginning of a URL. */
export const replacePrefix = (address: string, prefix: TenantParams) =>
  address.replace(/^(\/[^/?#]*){3}/, write(prefix))

const write = ({ hubsSlug, countriesSlug, languagesSlug }: TenantParams) =>
  `/${hubsSlug}/${countriesSlug}/${languagesSlug}`.toLowerCase()

function repairPath(path: string, build: TenantParams): string {
  const parts = readPath(path)
  return checkWrongParams(parts, build) ? buildNewPath(parts, build) : path
}

type PathParts = ReturnType<typeof readPath>

const checkWrongParams = (
  { hubsSlug, countriesSlug, languagesSlug }: PathParts,
  build: TenantParams,
) => hubsSlug !== build.hubsSlug || !countriesSlug || !languagesSlug

function buildNewPath({ countriesSlug, languagesSlug, screen }: PathParts, build: TenantParams) {
  const prefix = write({
    hubsSlug: build.hubsSlug,
    countriesSlug: countriesSlug ?? build.countriesSlug,
    languagesSlug: languagesSlug ?? build.languagesSlug,
  })
  return [prefix, ...screen].join('/')
}

/**
 * Replaces double slashes in a path with single ones. Only the URLs of the user's own contacts, such as
 * "/contacts//followers", need a double slash.
 */
const withoutGaps = (path: string) =>
  path
    .replace(/\/{2,}/g, '/')
    .replace(/^((?:\/[^/]+){3}\/contacts)\/(community|followers|following)\/?$/, '$1//$2')

const isCode = (segment: string) => segment.length === 1 || segment.length === 2
/** Whether a part of a path can be a language, such as "en", "fil" or "nl-be". */
const isLanguageTag = (segment: string) => /^[a-z]{2,3}(-[a-z0-9]+)*$/i.test(segment)

/**
 * Splits a path into hub, country, language and the path of the screen. The country and the language may be
 * missing.
 */
function readPath(path: string) {
  const [, hubsSlug = '', country = '', language = '', ...screen] = path.split('/')
  const hasCountry = isCode(country)
  // Accept a long language tag only after a country. Otherwise it may be part of the screen's path, such as
  // the course "ab-c".
  const hasLanguage = isCode(language) || (hasCountry && isLanguageTag(language))
  return {
    hubsSlug,
    countriesSlug: hasCountry ? country : undefined,
    languagesSlug: hasLanguage ? language : undefined,
    screen: [hasCountry ? '' : country, hasLanguage ? '' : language].filter(Boolean).concat(screen),
  }
}

/** Reads the token and its details from the fragment. If a name occurs twice, the last value counts. */
function extractToken(fragment: string): SessionToken | undefined {
  const read = (name: string) =>
    decodeURIComponent(new RegExp(`.*${name}=([^&]*)`).exec(fragment)?.[1] ?? '') || undefined
  const access_token = read('access_token')
  if (!access_token) return
  const expires_in = Number(read('expires_in')) || undefined
  return {
    access_token,
    refresh_token: read('refresh_token'),
    token_type: read('token_type'),
    expires_in,
  }
}

/** Splits a text at the first occurrence of a sign. */
function cut(text: string, sign: string): [string, string] {
  const index = text.indexOf(sign)
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)]
}

function isReadable(text: string) {
  try {
    return Boolean(decodeURIComponent(text))
  } catch {
    return false
  }
}
