// @vitest-environment jsdom
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { changeDefaultHeaders, tenantHeaders } from '@/_core/http/tenant-headers'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { endSession } from '@/_core/session/session-lifetime'
import { shownBanners } from '@/_core/ui/feedback-notifications/feedback-notifications.testing'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { gate } from '../../../../platform/requests'
import { CavoraLibraryDirectiveController, type LibraryInputs } from './cavora-library.controller'

const platform = usePlatform()
let life: ReturnType<typeof effectScope>

// The controller sets up watchers and computed values outside a component, so each test gets its
// own effect scope to own them.
beforeEach(async () => {
  await platform.signIn()
  life = effectScope()
})
afterEach(() => {
  // Stops the watchers before the services they use are reset.
  life.stop()
  resetServices()
  // The role and permissions decide `isWritable`, so values set by one test must not reach the
  // next.
  Object.assign(scope, { role: undefined, permissions: undefined })
})

/**
 * A test may open several libraries in one scope. They then share the session's remembered
 * folders, but each has its own list and path.
 */
const open = (inputs: LibraryInputs = {}) =>
  life.run(() => CavoraLibraryDirectiveController({ hubsSlug: 'demo', ...inputs }))!
type Library = ReturnType<typeof open>
const idsOf = ({ list }: Library) => list.items.map(({ id }) => id)
const record = (id: number) => platform.records.library.find((item) => item.id === id)!

// Reads sort by type and then id, both descending, so the folders 502 and 501 come before the file
// 514.
it('the library opens a folder and returns to the root, and shows breadcrumbs', async () => {
  const library = open()
  await expect.poll(() => idsOf(library)).toEqual([502, 501, 514])
  // Item 1 is folder 501. Because it comes with its record, `navigate` remembers it, and its
  // breadcrumb has a name without a further request.
  library.navigate(library.list.items[1])
  await expect.poll(() => idsOf(library)).toEqual([512, 511])
  expect(library.crumbs.map(({ name, path }) => [name, path])).toEqual([
    ['', ''],
    ['Protocols', 'protocols'],
  ])
  // The root's crumb has an empty path, which still counts as a destination and leads back to the
  // root.
  library.navigate(library.crumbs[0])
  await expect.poll(() => idsOf(library)).toEqual([502, 501, 514])
})

// For `gone`, the lookup of the folder finds no record, so the library navigates to the root. The
// other cases change which model the library reads from.
it.each([
  ['the root folder if the requested folder does not exist', { path: 'gone' }, [502, 501, 514]],
  ['the files of a course if it gets the slug of the course', { coursesSlug: 'first-aid' }, [521]],
  [
    'the files of a step if it gets the id of the step',
    { coursesSlug: 'first-aid', stepsId: 1204 },
    [522],
  ],
])('the library chooses the files to show by its inputs: %s', async (_, inputs, ids) => {
  const library = open(inputs)
  await expect.poll(() => idsOf(library)).toEqual(ids)
})

it('the library stays in the open folder if the request for its record fails temporarily', async () => {
  // This status must count as a temporary failure. Any other class of failure would send the
  // library to the root.
  platform.answer('GET /qln/v2/hubs/demo/libraries-folder', { status: 429 })
  const library = open({ path: 'protocols' })
  await expect.poll(() => idsOf(library)).toEqual([512, 511])
  expect(library.path).toBe('protocols')
  // The crumb is empty while the record loads and then falls back to the slug, hence the
  // lower-case name.
  await expect.poll(() => library.crumbs.at(-1)!.name).toBe('protocols')
})

it('the library loads a folder again when the user returns to it in another language', async () => {
  const library = open({ path: 'protocols' })
  const name = () => library.crumbs.at(-1)!.name
  await expect.poll(name).toBe('Protocols')
  // The language is part of the key of a remembered folder, so the English record no longer
  // matches and the second `navigate` requests it again.
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Language': 'nl' })
  library.navigate()
  library.navigate({ path: 'protocols' })
  await expect.poll(name).toBe('Protocollen')
  // Puts the shared header back, because other tests expect English names.
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Language': 'en' })
})

it('the library shows the name of a folder once its record has loaded, and remembers it for the session and language', async () => {
  const name = (library: Library) => library.crumbs.at(-1)!.name
  // The gate holds back the answer, so that the crumb can be checked while the record is still
  // loading.
  const { until, release } = gate()
  platform.answer('GET /qln/v2/hubs/demo/libraries-folder', { until })
  const first = open({ path: 'protocols' })
  expect(name(first)).toBe('')
  release()
  await expect.poll(() => name(first)).toBe('Protocols')
  // This second library requests the record as well, but shows the name at once because the first
  // one stored it for the session.
  expect(name(open({ path: 'protocols' }))).toBe('Protocols')

  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Language': 'nl' })
  expect(name(open({ path: 'protocols' }))).toBe('')
  changeDefaultHeaders(tenantHeaders, { 'X-ORVN-Language': 'en' })
  // Ending the session discards the remembered folders, so even the English name must load again.
  endSession()
  expect(name(open({ path: 'protocols' }))).toBe('')
})

it.each([
  ['loads page after page until the list contains the file', 514, []],
  ['shows an error if no page contains the file', 1, ['FEEDBACK_LIBRARY_FILE_NOT_FOUND']],
])('a library that was opened by a link to a file %s', async (_, id, banners) => {
  const folder = record(501)
  // With the 3 existing records, these 25 folders make 28, which is three pages of 10, 10 and 8.
  // The file 514 sorts after all folders and so is on the last page.
  for (let id = 700; id < 725; id++) platform.records.library.push({ ...folder, id })
  // The search compares ids alone, so a copy of a folder can stand for the linked file. No record
  // has the id 1.
  const library = open({ file: { ...folder, id } })
  await expect.poll(() => library.list.hasEnded).toBe(true)
  await expect.poll(shownBanners).toEqual(banners)
})

it('the library lets users with the permission HUB_CONTENT add files to all folders, and others only where their role may', async () => {
  record(501).writeRoles = [{ id: 7 }]
  scope.role = { id: 7, name: 'Nurse' }
  const library = open({ path: 'protocols' })
  await expect.poll(() => library.isWritable).toBe(true)
  // The root has no remembered record and therefore no roles that may write, so the result changes
  // at once, without polling.
  library.navigate()
  expect(library.isWritable).toBe(false)
  scope.permissions = ['HUB_CONTENT']
  expect(library.isWritable).toBe(true)
})
