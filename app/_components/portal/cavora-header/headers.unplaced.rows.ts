import { vi } from 'vitest'
import type { Article } from '@/_core/data/records/article'
import { scope } from '@/_core/kernel/scope'
import { row } from '@/_core/ui/unplaced-row.testing'
import Breadcrumbs from '../cavora-breadcrumbs/cavora-breadcrumbs.mobile.unplaced.vue'
import ClassroomHeader from '../cavora-header-classroom/cavora-header-classroom.mobile.unplaced.vue'
import Header from './cavora-header.unplaced.vue'

const pages: Article[] = [
  { id: 1, type: 'PAGE', slug: 'team', content: { title: 'Our team' } },
  { id: 2, type: 'PAGE', slug: 'secret', content: { title: 'Not for all' } },
]
const offered = { pages, printLink: ({ id }: Article) => id === 1 }
const vm = { ...offered, showElement: true, hasInternalNav: true, toggleMobileMenu: vi.fn() }
const hubWith = (settings: object) => ({ id: 7, slug: 'demo', settings: { ...settings } })
const logOut = vi.fn()

export default [
  row(Header, {
    when: 'for a visitor',
    inputs: { vm },
    prepare: () => (scope.hub = hubWith({ hasNews: true, hasEvents: true, disableEvents: true })),
    shows: ['Our team', 'Tags', 'About', 'Courses', 'News', 'Login', 'Search'],
    hides: ['Not for all', 'Events', 'Steps'],
    control: { name: 'Our team', leadsTo: 'app.pages', params: { pagePath: 'team' } },
  }),
  row(Header, {
    when: 'for a member',
    inputs: { vm: { ...vm, hasInternalNav: false } },
    slots: { sideMenu: () => 'The side menu' },
    prepare: () => Object.assign(scope, { isLogged: true, logOut }),
    act: (user) => user.tap('Menu'),
    shows: ['The side menu'],
    hides: ['Login', 'About'],
    control: { name: 'Log out', calls: logOut },
  }),
  row(Header, {
    when: 'with only the content of its slots',
    inputs: { vm: { ...vm, hideDefault: true } },
    slots: { contentAfter: () => 'After it' },
    shows: ['After it'],
    hides: ['Our team'],
  }),
  row(ClassroomHeader, {
    inputs: { vm: offered },
    prepare() {
      const courses = [1, 2, 3, 4, 5, 6].map((id) => ({ id, slug: `course-${id}` }))
      const hub = hubWith({ hasItemsOnLibrary: true, disableSearch: true })
      Object.assign(scope, { courses, hub })
    },
    shows: ['Courses', 'Classroom', 'Our team'],
    hides: ['Feed', 'Exams', 'Search'],
    control: { name: 'Library', leadsTo: 'app.library.list' },
  }),
  row(Breadcrumbs, {
    inputs: {
      vm: {
        prefix: 'crumb-',
        breadcrumbs: [
          { name: 'HOME', link: 'app.home' },
          { name: 'NEWS', link: 'app.news.list' },
        ],
      },
    },
    shows: ['Where I am', 'home'],
    control: { name: 'news', leadsTo: 'app.news.list' },
  }),
]
