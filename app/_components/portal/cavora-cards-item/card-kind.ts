import type { RawParams } from '@uirouter/core'
import { APP_CONTENT_CONSTANT } from '@/_core/config/app-content-constant'
import type { Id } from '@/_core/kernel/ids'
import type { CardRecord } from './card-record'

const { types } = APP_CONTENT_CONSTANT

export interface CardKind {
  type: string
  icon: string
  typesItem: (typeof types)[keyof typeof types]
  /** The screen that the card opens, with its parameters. undefined if no screen shows the record. */
  link?: { to: string; params: RawParams }
}

const fileIcons = new Map([
  ['IMAGE', 'fa-file-image'],
  ['PDF', 'fa-file-pdf'],
  ['VIDEO', 'fa-file-video'],
])

const fileIcon = ({ libraryFileType, fileType }: CardRecord) =>
  libraryFileType === 'URL_BASED'
    ? 'fa-external-link'
    : (fileIcons.get(fileType ?? '') ?? 'fa-file')

export function cardKind(record: CardRecord): CardKind {
  const { id, slug, course } = record
  const kind = (type: string, icon: string, typesItem: CardKind['typesItem']) => ({
    type,
    icon,
    typesItem,
  })
  const linkTo = (to: string, params: RawParams) => ({
    link: { to, params: { ...(course?.slug && { courseSlug: course.slug }), ...params } },
  })
  const step = (type: string, icon: string) => ({
    ...kind(type, icon, types.STEP),
    ...linkTo('app.course.classroom.read', { stepId: id }),
  })
  const inLibrary = (type: string, icon: string, filesId?: Id) => ({
    ...kind(type, icon, types.LIBRARY_FILE),
    ...linkTo('app.library.list', { filesId, path: record.folder?.path ?? record.path }),
  })
  /** Returns the link to a screen that finds the record by its slug. Records without a slug get no link. */
  const bySlug = (to: string, name: string) => (slug ? linkTo(to, { [name]: slug }) : {})

  switch (record.type) {
    case 'CERTIFICATE':
      return step('COURSE_CERTIFICATE', 'fa-file-certificate')
    case 'CONTENT':
      return step('COURSE_CONTENT', 'fa-file-alt')
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return step('COURSE_EXAM', 'fa-check-square')
    case 'SURVEY':
      return step('COURSE_SURVEY', 'fa-edit')
    case 'NEWS':
      return { ...kind('NEWS', 'fa-newspaper', types.BLOG), ...bySlug('app.news.read', 'newsSlug') }
    case 'EVENTS':
      return {
        ...kind('EVENTS', 'fa-calendar', types.EVENT),
        ...bySlug('app.events.read', 'eventsSlug'),
      }
    case 'PAGE':
      return {
        ...kind('PAGE', 'fa-bookmark', types.PAGES),
        ...bySlug(course ? 'app.course.pages' : 'app.pages', 'pagePath'),
      }
    case 'SELF_PACED':
    case 'TIME_LIMITED':
      return {
        ...kind('COURSE', 'fa-university', types.COURSE),
        ...bySlug('app.course.home', 'courseSlug'),
      }
    case 'FILE':
      return inLibrary('LIBRARY_FILE', fileIcon(record), id)
    case 'FOLDER':
      return inLibrary('LIBRARY_FOLDER', 'fa-folder')
    default:
      return kind('RESULT', 'fa-search', types.PAGES)
  }
}
