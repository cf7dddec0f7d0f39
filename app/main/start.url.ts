import type { SessionToken } from '@/_core/session/session-token'
import type { TenantParams } from '@/_core/tenant/read-tenant'

/** The parts of a URL of the app. */
export interface StartUrl {
  /** The URL of the screen, without the parts below. It begins with the hub, country and language. */
  url: string
  /** The session token from the URL, which signs the user in. */
  token?: SessionToken
  /** Whether the URL contains `doBootstrap`, which makes the app load the hub's data again. */
  doBootstrap: boolean
}

/**
 * Splits a URL of the app into its parts. Always takes the hub from the build's settings, and the country and
 * the language if they are missing.
 */
export function parseUrl(text: string, defaults: TenantParams): StartUrl {
  const [beforeFragment, fragment] = splitAt(isDecodable(text) ? text : '', '#')
  const [path, query] = splitAt(beforeFragment, '?')
  const params = new URLSearchParams(query)
  const otherParams = query
    .split('&')
    .filter((pair) => !/^(access_token|doBootstrap)\b/.test(pair))
    .join('&')
  const access_token = params.get('access_token')
  const fragmentToken = extractToken(fragment)
  const remainingFragment = fragmentToken ? '' : fragment
  return {
    url:
      removeDoubleSlashes(repairPath(path, defaults)) +
      (otherParams && `?${otherParams}`) +
      (remainingFragment && `#${remainingFragment}`),
    token: access_token ? { access_token } : fragmentToken,
    doBootstrap: params.has('doBootstrap'),
  }
}

/** Returns the hub, country and language with which a complete URL of the app begins. */
export function readPrefix(url: string): TenantParams {
  const [, hubsSlug = '', countriesSlug = '', languagesSlug = ''] = url.split(/[/?#]/)
  return { hubsSlug, countriesSlug, languagesSlug }
}

/** Replaces the hub, country and language at the beginning of a URL. */
export const replacePrefix = (url: string, prefix: TenantParams) =>
  url.replace(/^(\/[^/?#]*){3}/, formatPrefix(prefix))

const formatPrefix = ({ hubsSlug, countriesSlug, languagesSlug }: TenantParams) =>
  `/${hubsSlug}/${countriesSlug}/${languagesSlug}`.toLowerCase()

function repairPath(path: string, defaults: TenantParams): string {
  const parts = readPath(path)
  return checkWrongParams(parts, defaults) ? buildNewPath(parts, defaults) : path
}

type PathParts = ReturnType<typeof readPath>

const checkWrongParams = (
  { hubsSlug, countriesSlug, languagesSlug }: PathParts,
  defaults: TenantParams,
) => hubsSlug !== defaults.hubsSlug || !countriesSlug || !languagesSlug

function buildNewPath({ countriesSlug, languagesSlug, screen }: PathParts, defaults: TenantParams) {
  const prefix = formatPrefix({
    hubsSlug: defaults.hubsSlug,
    countriesSlug: countriesSlug ?? defaults.countriesSlug,
    languagesSlug: languagesSlug ?? defaults.languagesSlug,
  })
  return [prefix, ...screen].join('/')
}

/**
 * Replaces double slashes in a path with single ones. Only the URLs of the user's own contacts, such as
 * "/contacts//followers", need a double slash.
 */
const removeDoubleSlashes = (path: string) =>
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

/**
 * Reads the session token and its details from the fragment of a URL. If a parameter occurs twice, the last
 * value counts.
 */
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

/** Splits a text at the first occurrence of the separator. The second part is empty if there is none. */
function splitAt(text: string, separator: string): [string, string] {
  const index = text.indexOf(separator)
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)]
}

function isDecodable(text: string) {
  try {
    return Boolean(decodeURIComponent(text))
  } catch {
    return false
  }
}
