/*
 * Lists, finds and adds items in the libraries of the hub, its courses and their steps. They all
 * share one flat `library` list: `ownerOf` reads the owner from the URL, and `itemsOf` keeps the
 * items that match it. Folders do not hold their contents; an item's place follows from path
 * strings, which `pathOf` works out for the listing.
 */
import type { LibraryRecord } from '../records/library.ts'
import { listBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { sendRecord } from './hub-v2.content.ts'
import { memberOf } from './member.ts'

export const libraries = service()

const places = ['', '/courses/:course', '/courses/:course/steps/:step'].map(
  (below) => `/hubs/:hub${below}/libraries`,
)

/**
 * Returns the course and the step whose library the request asks for. Both are undefined for the library of
 * the hub.
 */
const ownerOf = (c: Context) => ({
  courseSlug: c.req.param('course'),
  stepId: c.req.param('step') ? Number(c.req.param('step')) : undefined,
})

const itemsOf = (c: Context) => {
  const { courseSlug, stepId } = ownerOf(c)
  return c.env.records.library.filter(
    (item) => item.courseSlug === courseSlug && item.stepId === stepId,
  )
}

/** Returns the path of the folder that contains an item of the library. */
const pathOf = ({ type, folder, path }: LibraryRecord) =>
  type === 'FILE' ? folder?.path : path?.split('/').slice(0, -1).join('/')

libraries.on('GET', places, (c) => {
  signedIn(c)
  const path = c.req.query('path')?.replace(/^\//, '') ?? ''
  // The folder `docs/plans` is listed in `docs`, and a file in the path of its `folder`. The
  // filter creates a new array, so the sort below leaves the stored order alone.
  const items = itemsOf(c).filter((item) => pathOf(item) === path)
  // List folders before files, because the app asks for the types in descending order.
  items.sort((one, other) => other.type.localeCompare(one.type) || other.id - one.id)
  return paged(c, items, 'type: DESC')
})

// This route names no course or step, so `itemsOf` searches only the hub's own items.
libraries.get('/hubs/:hub/libraries/:item', (c) => sendRecord(c, itemsOf(c), c.req.param('item')))

libraries.get('/hubs/:hub/libraries-folder', (c) => {
  const path = c.req.query('slug')?.replace(/^\//, '')
  const folder = c.env.records.library.find((item) => item.type === 'FOLDER' && item.path === path)
  return folder ? c.json([folder]) : refuse(404, 'FOLDER_NOT_FOUND')
})

libraries.on('POST', places, async (c) => {
  signedIn(c)
  const { library } = c.env.records
  const lastId = Math.max(...library.map(({ id }) => id))
  const path = c.req.query('path')?.replace(/^\//, '') ?? ''
  const { permissions, role } = memberOf(c).rights
  const folder = library.find((item) => item.type === 'FOLDER' && item.path === path)
  // Without the HUB_CONTENT permission, members can add files only to an existing folder whose
  // `writeRoles` include their role.
  const isWriter = folder?.writeRoles?.some(({ id }) => id === role?.id)
  if (!permissions.includes('HUB_CONTENT') && !isWriter) refuse(403, 'ACCESS_DENIED')
  // A bad entry ends the request before the push, so either all files are stored or none.
  const added = (await listBody(c)).map((fields, index) => {
    const { type, libraryFileType, fileId, content } = fields as Partial<LibraryRecord>
    if (type !== 'FILE' || libraryFileType !== 'FILE_BASED' || !fileId || !content?.title) {
      refuse(400, 'BAD_REQUEST')
    }
    // The list grows only after the loop, so the index keeps the ids apart: after 40 come 41 and
    // 42.
    const id = lastId + index + 1
    // The request's fields come first, so they cannot override the owner, id, slug, folder or tags
    // set here.
    return { ...fields, ...ownerOf(c), id, slug: `file-${id}`, folder: { path }, tags: [] }
  })
  library.push(...(added as unknown as LibraryRecord[]))
  return c.json(added, 201)
})
