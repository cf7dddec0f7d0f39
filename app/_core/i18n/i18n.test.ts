// @vitest-environment jsdom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '../config/environment'
import { commonHeaders } from '../http/client'
import { reply } from '../http/reply.testing'
import { transport } from '../http/transport'
import { listen } from '../kernel/events'
import { resetServices } from '../kernel/service'
import { Profile } from '../profile/profile'
import { pretendToken } from '../session/session.testing'
import { locale } from './dates'
import { I18n } from './i18n'
import { textsInUse, translate } from './translate'

const root = `${ENVIRONMENT.api.translate}/cavora-mobile`
const listed = { languages: [{ tag: 'nl-be' }, { tag: 'nl' }, { tag: 'en' }] }

/**
 * The simulated responses by URL. A request for any other URL fails. If a value is a promise, the response
 * waits for it.
 */
let answers: Record<string, unknown>
let seen: string[]
let announced: string[]
const stops: (() => void)[] = []

beforeEach(() => {
  answers = { [`${root}/language`]: listed }
  seen = []
  announced = []
  transport.send = async (request) => {
    seen.push(request.url)
    const data = await answers[request.url]
    return reply(request, data ? { data } : { status: 404 })
  }
  stops.push(listen('i18n:updateLanguage', ({ language }) => void announced.push(language)))
})
afterEach(() => {
  stops.splice(0).forEach((stop) => stop())
  resetServices()
  localStorage.clear()
  location.hash = ''
  locale.value = 'en'
  textsInUse.value = {}
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const silence = new Promise<never>(() => {})

describe('the app chooses its language at the start', () => {
  interface Sources {
    /** Simulates the request for the profile of a signed-in user. It may fail or never end. */
    profile?: () => Promise<{ defaultLanguage?: string }>
    address?: string
    stored?: string
    device?: string
    list?: unknown
  }
  const has = (defaultLanguage?: string) => async () => ({ defaultLanguage })
  const fails = () => Promise.reject(new Error('No profile'))

  it.each<[string, Sources, string, string[]]>([
    [
      'the language of the profile',
      { profile: has('fr'), address: 'pt', stored: 'nl' },
      'fr',
      ['fr'],
    ],
    [
      'the language of the phone if the profile contains none',
      { profile: has(), stored: 'fr' },
      'nl',
      [],
    ],
    [
      'the language of the phone if that of the profile is invalid',
      { profile: has('../en'), stored: 'fr' },
      'nl',
      [],
    ],
    [
      'the stored language if the profile cannot be loaded',
      { profile: fails, stored: 'fr' },
      'fr',
      ['fr'],
    ],
    [
      'the language of the phone if the profile takes too long to load',
      { profile: () => silence },
      'nl',
      ['nl'],
    ],
    [
      'the language of the URL, even if the translation service does not list it',
      { address: 'pt', stored: 'fr' },
      'pt',
      ['pt'],
    ],
    [
      'the stored language if that of the URL is invalid',
      { address: 'null', stored: 'fr' },
      'fr',
      ['fr'],
    ],
    ['the language of the phone if no other one is known', {}, 'nl', ['nl']],
    [
      'English if there are no texts in the language of the phone',
      { device: 'fil-PH' },
      'en',
      ['en'],
    ],
    [
      'the language of the phone, without storing it, if the list of languages cannot be loaded',
      { device: 'fil-PH', list: undefined },
      'fil',
      [],
    ],
    [
      'the language of the phone, without storing it, if the list of languages takes too long to load',
      { list: silence },
      'nl',
      [],
    ],
  ])('chooses %s', async (_, sources, language, announcements) => {
    vi.useFakeTimers()
    const { profile, address, stored, device = 'nl-NL' } = sources
    pretendToken(profile && 't')
    Profile.replace({ get: profile as never })
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(device)
    if (address) location.hash = `#/demo/be/en?language=${address}`
    if (stored) localStorage.setItem('demo-language', stored)
    if ('list' in sources) answers[`${root}/language`] = sources.list

    I18n().setLocalStorageKey('demo-language')
    const answer = I18n().getLanguage()
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await answer).toBe(language)
    expect(announced).toEqual(announcements)
  })

  it('prefers the language of a setLanguage call that is made while the services have not responded yet', async () => {
    let answer = (_list: unknown) => {}
    answers[`${root}/language`] = new Promise((resolve) => (answer = resolve))
    const choice = I18n().getLanguage()
    await I18n().setLanguage('fr')
    answer(listed)
    expect(await choice).toBe('fr')
    expect(announced).toEqual([])
  })
})

it('ignores a language that was chosen for another hub', () => {
  I18n().updateLanguage('nl', false, 'other-hub')
  I18n().updateLanguage('undefined')
  expect([announced, localStorage.length]).toEqual([[], 0])
  I18n().updateLanguage('NL-be')
  expect([announced, I18n().getLanguageLocalStorage()]).toEqual([['nl-be'], 'nl-be'])
})

it('shows the texts of the language that was requested last, once they are loaded', async () => {
  const { setLanguage, loadTranslation } = I18n()
  let answer = (_texts: unknown) => {}
  answers[`${root}/PRODUCTION/nl/`] = new Promise((resolve) => (answer = resolve))
  answers[`${root}/PRODUCTION/fr/`] = { BACK: 'Retour' }
  answers[`${root}/PRODUCTION/fr/academy/`] = { NEXT: 'En avant' }

  const dutch = setLanguage('nl')
  expect(translate('BACK')).toBe('Back')
  await setLanguage('fr')
  answer({ BACK: 'Terug' })
  await dutch
  expect(translate('BACK')).toBe('Retour')
  expect(commonHeaders['Accept-Language']).toBe('fr')
  expect(document.documentElement.lang).toBe('fr')

  await loadTranslation('academy')
  expect([translate('BACK'), translate('NEXT')]).toEqual(['Back', 'En avant'])
  await setLanguage('de')
  expect(translate('NEXT')).toBe('En avant')
  expect(seen.at(-1)).toBe(`${root}/PRODUCTION/de/academy/`)
})

it.each([
  ['../../language', '/PRODUCTION/en/..%2F..%2Flanguage/'],
  ['..', '/PRODUCTION/en/'],
  ['', '/PRODUCTION/en/'],
])(
  'does not let the key "%s" of customised texts change the path of the request for them',
  async (key, path) => {
    await I18n().loadTranslation(key)
    expect(seen).toEqual([root + path])
  },
)

it('uses the language of the URL if there are texts in it, and requests them again after a failure', async () => {
  const { setLanguageFromParam } = I18n()
  await setLanguageFromParam('pt')
  expect(locale.value).toBe('en')
  await setLanguageFromParam('nl')
  answers[`${root}/PRODUCTION/nl/`] = { BACK: 'Terug' }
  await setLanguageFromParam('nl')
  await setLanguageFromParam('nl')
  expect(translate('BACK')).toBe('Terug')
  expect(seen.filter((url) => url.endsWith('/nl/'))).toHaveLength(2)
})

it('uses the language of the phone until a language is chosen, and does not store it', async () => {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue('nl-NL')
  answers[`${root}/PRODUCTION/nl/`] = { BACK: 'Terug' }
  await I18n().setDefaultLanguage()
  expect([locale.value, localStorage.length]).toEqual(['nl', 0])
  await I18n().setLanguage('nl')
  expect(seen.filter((url) => url.endsWith('/nl/'))).toHaveLength(1)
  await I18n().setLanguage('en')
  await I18n().setDefaultLanguage()
  expect(locale.value).toBe('en')
})
