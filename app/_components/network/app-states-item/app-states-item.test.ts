// @vitest-environment jsdom
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { ENVIRONMENT } from '@/_core/config/environment'
import type { AppStateLink } from '@/_core/data/records/app-state-link'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { declareScreens } from '@/_core/navigation/declare-screens'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { AppStatesItemController } from './app-states-item.controller'
import { linkPicture } from './link-picture'

const platform = usePlatform()
declareScreens([
  { name: 'app', abstract: true, url: '/:hubsSlug?doBootstrap', params: { hubsSlug: 'demo' } },
  { name: 'app.pages', url: '/:pagePath' },
  { name: 'app.signIn', url: '/sign-in?code' },
])

beforeEach(async () => {
  await platform.signIn()
  scope.hub = { id: 1, slug: 'demo' }
})
afterEach(resetServices)

const show = (link: AppStateLink) => effectScope().run(() => AppStatesItemController(() => link))!

it.each([
  [{ description: '', content: { excerpt: '<b>Bold</b> words', content: 'Body' } }, 'Bold words'],
  [{ description: 'a'.repeat(128) }, 'a'.repeat(128)],
  [{ description: 'a'.repeat(129) }, `${'a'.repeat(128)}...`],
  [{ description: { length: 9 } }, '...'],
])('shows the description of the linked content %j as short plain text', (data, description) => {
  expect(show({ data }).description).toBe(description)
})

const faq = { pagePath: 'faq' }

it.each([
  ['app.pages', faq, faq],
  ['app.pages', { ...faq, hubsSlug: 'other', doBootstrap: true, '#': 'access_token=1' }, faq],
  ['app.pages', {}, undefined],
  ['app.signIn', { code: '1' }, undefined],
  ['app.library.list', { filesId: 7 }, undefined],
  ['^', {}, undefined],
  [undefined, {}, undefined],
])(
  'a link to the screen %s with the parameters %j opens with only the known ones (undefined if it does not open): %j',
  (name, params, known) => {
    expect(show({ name, params, data: {} }).target?.params).toEqual(known)
  },
)

it('loads the content for the card of a stored link, and shows no card if the content does not exist', async () => {
  const gone = show({ id: 1, type: 'step' })
  const card = show({ id: 1204, type: 'step' })
  expect([card.isShown, card.isMissing]).toEqual([false, false])
  await expect.poll(() => card.kind).toBe('Course - Step')
  await expect.poll(() => gone.isMissing).toBe(true)
  expect(gone.isShown).toBe(false)
})

const { api, cdn } = ENVIRONMENT
const documentId = platform.records.files.find(({ type }) => type === 'OTHER')!.id
const news = (src: string) => ({ type: 'NEWS', content: { content: `<p><img src="${src}"></p>` } })

it.each([
  [news('https://x.org/a.png'), 'https://x.org/a.png'],
  [news(`${api.filesV1}/700/view`), `${cdn.images}/700/view`],
  [{ ...news(`${api.filesV1}/logo`), coverFileId: 701 }, `${cdn.images}/701/view`],
  [{ fileId: 9001 }, `${cdn.images}/9001/view?format=thumbnail`],
  [{ fileId: documentId }, undefined],
  [{ fileId: '../../files/v1/700' }, undefined],
])('the card of a link to %j shows the picture %s', async (data, address) => {
  const picture = await linkPicture(data)
  expect(picture?.replace(/[?&]access_token=.*/, '')).toBe(address)
})
