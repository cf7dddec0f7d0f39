/**
 * Describes a parameter of a screen: its name (`output`), and the fields of a search result that may contain
 * its value (`input`). The first field that has a value is used.
 */
const param = (output: string, ...input: string[]) => ({ input, output })

/**
 * The slug of the course in a screen's URL. For content of a course, it is in `course.slug`. For a course
 * itself, it is in `slug`. News and events of the hub belong to no course, and so put their own slug into the
 * URL, which then redirects to a screen of the hub.
 */
const course = param('courseSlug', 'course.slug', 'slug')

/** The screens that links to content can open. Each key is also the translation key of a content type. */
const state = {
  CAVORA_COURSE_CLASSROOM_STEP: {
    name: 'app.course.classroom.read',
    params: [course, param('stepId', 'id')],
  },
  CAVORA_COURSE_EVENTS_ARTICLE: {
    name: 'app.course.events.read',
    params: [course, param('eventsSlug', 'slug')],
  },
  CAVORA_COURSE_HOME: { name: 'app.course.home', params: [course, param('roomId', 'id')] },
  CAVORA_COURSE_LIBRARY_FILE: {
    name: 'app.library.list',
    params: [param('filesId', 'id'), param('path', 'folder.path', 'path')],
  },
  CAVORA_COURSE_NEWS_ARTICLE: {
    name: 'app.course.news.read',
    params: [course, param('newsSlug', 'slug')],
  },
  CAVORA_COURSE_PAGES: { name: 'app.course.pages', params: [course, param('pagePath', 'slug')] },
  CAVORA_PAGES: { name: 'app.pages', params: [param('pagePath', 'slug')] },
}

type Target = keyof typeof state

const type = (label: string, course: Target, hub = course) => ({
  isSelected: false,
  label,
  state: { course, hub },
})

/** The types of content that users can link to, and the screen that a link to each type opens. */
export const APP_STATES = {
  actions: { state },
  /** When users search for content to link to, results with "home" in their slug are left out. */
  filter: { slug: /home/i },
  types: {
    blog: type('blog', 'CAVORA_COURSE_NEWS_ARTICLE'),
    course: type('course', 'CAVORA_COURSE_HOME'),
    event: type('event', 'CAVORA_COURSE_EVENTS_ARTICLE'),
    libraryFile: type('libraryFile', 'CAVORA_COURSE_LIBRARY_FILE'),
    pages: type('pages', 'CAVORA_COURSE_PAGES', 'CAVORA_PAGES'),
    step: type('step', 'CAVORA_COURSE_CLASSROOM_STEP'),
  },
}
