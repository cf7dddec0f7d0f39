import { APP } from '@/_core/config/app'
import * as Hub from '@/_core/data/cavora-v2'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { scope } from '@/_core/kernel/scope'

/** Whose library it is: that of a hub, of a course, or of a step. */
export interface LibraryOwner {
  hubsSlug?: string
  coursesSlug?: string
  stepsId?: number
}

/** A library at the hub service. Folders are named by their path, and the root by none. */
export function libraryOf({ hubsSlug = scope.hub?.slug, coursesSlug, stepsId }: LibraryOwner) {
  const ofCourse = stepsId ? Hub.HubsCoursesStepsLibraries : Hub.HubsCoursesLibraries
  const model = coursesSlug ? ofCourse : Hub.HubsLibraries
  const at = (path: string, page: number) => ({
    hubsSlug,
    hubsCoursesSlug: coursesSlug,
    hubsCoursesStepsId: stepsId,
    direction: 'desc',
    limit: 10,
    orderby: ['type', 'id'],
    page,
    path,
  })

  return {
    read: (path: string, page: number) => model.query(at(path, page)),
    /** Nothing when there is no such folder. */
    readFolder: async (path: string) =>
      (await Hub.HubsLibrariesFolder.query({ hubsSlug, slug: path })).at(0),
    save: (items: Partial<LibraryItem>[], path: string) => model.list(items, at(path, 0)).save(),
    /** Where the files service keeps the files of a folder. */
    filesPath: (path: string) =>
      [APP.filesPath, hubsSlug, coursesSlug, stepsId, 'library', path].filter(Boolean).join('/'),
  }
}

export type Library = ReturnType<typeof libraryOf>

/** The folders on the way to one, the root first. */
export function breadcrumbs(path: string) {
  const names = path.split('/').filter(Boolean)
  return ['', ...names].map((name, depth) => ({ name, path: names.slice(0, depth).join('/') }))
}
