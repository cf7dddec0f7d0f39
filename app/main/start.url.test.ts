/*
 * Checks with tables of examples how a URL is completed and split, and how its prefix is read and
 * replaced. The functions depend only on their arguments, so no setup is needed.
 */
import { expect, it } from 'vitest'
import { parseUrl, readPrefix, replacePrefix } from './start.url'

/**
 * The country is in capitals to show that a rebuilt prefix becomes lower case, whereas a path that
 * is already complete, such as "/hub/BE/EN", keeps its case.
 */
const defaults = { hubsSlug: 'hub', countriesSlug: 'BR', languagesSlug: 'en' }

// In "/be/nl/feed", "be" stands in the hub's place and is replaced, "nl" counts as the country,
// and "feed" is too long for a language, so "en" is filled in.
it.each([
  ['', '/hub/br/en'],
  ['/', '/hub/br/en'],
  ['/hub/feed/list', '/hub/br/en/feed/list'],
  ['/hub/be/feed', '/hub/be/en/feed'],
  ['/other/be/fr/news', '/hub/be/fr/news'],
  ['/be/nl/feed', '/hub/nl/en/feed'],
  ['/hub/BE/EN', '/hub/BE/EN'],
  ['/hub/b/e', '/hub/b/e'],
  ['/hub/be/nl-be/news/', '/hub/be/nl-be/news/'],
  ['/other/be/fil', '/hub/be/fil'],
  ['/hub/course/first-aid/news', '/hub/br/en/course/first-aid/news'],
  ['/hub/course/ab-c', '/hub/br/en/course/ab-c'],
  ['/hub/be/en//contacts//followers', '/hub/be/en/contacts//followers'],
  ['/hub/be/en/contacts//42/followers', '/hub/be/en/contacts/42/followers'],
  ['//be//news', '/hub/be/en/news'],
  ['/hub/be/en//news///launch/', '/hub/be/en/news/launch/'],
  ['/hub/be/en/%E0%A4%A', '/hub/br/en'],
])('completes the URL "%s" to "%s", and does not change the completed URL', (url, expected) => {
  expect(parseUrl(url, defaults).url).toBe(expected)
  // Completing must be repeatable, because the start writes the completed URL back to the router.
  expect(parseUrl(expected, defaults).url).toBe(expected)
})

// A token in the query wins over one in the fragment. An empty token leaves the fragment
// untouched, and a plus sign in the fragment stays a plus.
it.each([
  ['?doBootstrap&page=2', { url: '?page=2', doBootstrap: true }],
  ['?access_token=a#access_token=b', { url: '', token: { access_token: 'a' } }],
  ['?q=a%20b#access_token=a&access_token=b&x=1', { url: '?q=a%20b', token: { access_token: 'b' } }],
  [
    '#access_token=a%2Bb+c&refresh_token=r%3D&expires_in=60',
    { url: '', token: { access_token: 'a+b+c', refresh_token: 'r=', expires_in: 60 } },
  ],
  ['#access_token=&x=1', { url: '#access_token=&x=1' }],
  ['?my_access_token=a#top', { url: '?my_access_token=a#top' }],
])(
  'separates the session token and the option to reload the tenant from the URL %s',
  (input, { url, ...expected }) => {
    const prefix = '/hub/be/en'
    // `toEqual` ignores undefined properties, so token details that are absent needn't be listed.
    expect(parseUrl(prefix + input, defaults)).toEqual({
      url: prefix + url,
      token: undefined,
      doBootstrap: false,
      ...expected,
    })
  },
)

it('replaces the country and the language in a URL with those of the tenant', () => {
  const prefix = { hubsSlug: 'hub', countriesSlug: 'be', languagesSlug: 'nl-be' }
  expect(replacePrefix('/hub/br/en?q=1', prefix)).toBe('/hub/be/nl-be?q=1')
  expect(readPrefix('/hub/be/nl-be?q=1')).toEqual(prefix)
})
