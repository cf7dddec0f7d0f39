import { APP } from '@/_core/config/app'
import * as Hub from '@/_core/data/cavora-v2'
import type { LibraryItem } from '@/_core/data/records/library-item'
import { scope } from '@/_core/kernel/scope'

/** The owner of a library: a hub, a course or a step. */
export interface LibraryOwner {
  hubsSlug?: string
  coursesSlug?: string
  stepsId?: number
}

/**
 * Returns the functions that send the requests for a library. Folders are identified by their path, which is
 * empty for the root.
 */
export function libraryOf({ hubsSlug = scope.hub?.slug, coursesSlug, stepsId }: LibraryOwner) {
  const ofCourse = stepsId ? Hub.HubsCoursesStepsLibraries : Hub.HubsCoursesLibraries
  const model = coursesSlug ? ofCourse : Hub.HubsLibraries
  const paramsFor = (path: string, page: number) => ({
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
    read: (path: string, page: number) => model.query(paramsFor(path, page)),
    /** Loads the record of a folder. Returns undefined if there is no such folder. */
    readFolder: async (path: string) =>
      (await Hub.HubsLibrariesFolder.query({ hubsSlug, slug: path })).at(0),
    save: (items: Partial<LibraryItem>[], path: string) =>
      model.list(items, paramsFor(path, 0)).save(),
    /** Returns the path under which the files service stores the files of a folder. */
    filesPath: (path: string) =>
      [APP.filesPath, hubsSlug, coursesSlug, stepsId, 'library', path].filter(Boolean).join('/'),
  }
}

export type Library = ReturnType<typeof libraryOf>

/** Returns the names and paths of all folders from the root to the given one. */
export function breadcrumbs(path: string) {
  const names = path.split('/').filter(Boolean)
  return ['', ...names].map((name, depth) => ({ name, path: names.slice(0, depth).join('/') }))
}
