/*
 * Lists the app's screens as plain data, so that a test can loop over them without knowing any one
 * of them. A row says who opens the screen, at which address and after which taps, and `shows`
 * gives the locator that proves the arrival. Rows for pages with custom markup spread the result
 * of `hubPage`, which also changes the records. The order matters to whoever runs a row: `prepare`
 * has to change the records before the page opens, the taps follow in their order, and `shows` is
 * looked for last.
 */
import type { Locator, Page } from '@playwright/test'
import type { Records } from '../platform/records/records.ts'

/** A screen, and how one comes to it. */
export interface Screen {
  /**
   * Becomes the title of the test step, so it is what tells a failed screen from the others of the
   * same person.
   */
  name: string
  /** Nobody, or a person of the demo hub by their first name. */
  who: 'visitor' | 'Noor' | 'Lucas' | 'Amira'
  /** Below that of the hub. */
  address: string
  /** The buttons that lead on from there, one after the other. */
  taps?: (string | RegExp)[]
  /** What is there once it stands. Not a text of a record, which may be missing. */
  shows(page: Page): Locator
  /** Optional fields without which the way leads elsewhere; the sparse mood spares them. */
  needs?: string[]
  /** Requests on the way to it that do not fail, so that its own can. */
  spares?: string[]
  /** Changes the demo hub, where that has no such screen. */
  prepare?(records: Records): void
}

/**
 * Like the helpers below, it returns a function of the page, because the table is built when the
 * module loads and no page exists yet. A string matches part of a text and ignores case, so
 * 'about' would also find "About us".
 */
const text = (words: string) => (page: Page) => page.getByText(words)
/**
 * `exact` asks for the whole name in the same case, so 'Login' does not find "Login with a code".
 * It has no effect on a regular expression, which is why /^(File|Take a picture)$/ brings its own
 * anchors.
 */
const button = (name: string | RegExp) => (page: Page) =>
  page.getByRole('button', { name, exact: true })
/**
 * Not exact, unlike the buttons: 'Read more' also finds a link called "Read more about first aid".
 */
const link = (name: string) => (page: Page) => page.getByRole('link', { name })
/**
 * Matches part of a label in any case, so 'Password' would also accept "New password".
 */
const field = (label: string) => (page: Page) => page.getByLabel(label)
/**
 * The parameter takes its type from Playwright, so a misspelt role fails the type check. Any
 * element with that role will do, which suits screens whose texts all come from records that may
 * have gaps.
 */
const role = (name: Parameters<Page['getByRole']>[0]) => (page: Page) => page.getByRole(name)

/**
 * This list and the two below are spread into `needs`, so a field added here is spared for every
 * row that uses the list. An entry is either a path such as 'courses.visible' or a bare field name
 * such as 'approved'.
 */
const listed = ['courses.visible']
/**
 * For rows in which the person takes part in a course. The visitor's rows do without it.
 */
const learner = ['courses.scholar', 'approved']
/**
 * Builds on `learner` and so has five entries. A row can add more: the one for multiple choice
 * also spares 'questions.booleanAnswers', which makes six.
 */
const exam = [...learner, 'instancies.status', 'questions', 'submissions']
/**
 * Rows append the number of a step, as in 'course/first-aid/classroom/1204'. Screens in other
 * courses spell out their address.
 */
const classroom = 'course/first-aid/classroom'

/** A page of the hub that holds this markup. */
const hubPage = (markup: string, ...needs: string[]) => ({
  address: 'pages/about',
  needs: ['content.content', ...needs],
  spares: ['GET /qln/v2/hubs/demo/pages/about'],
  // Overwrites the first page record, so the markup shows up only as long as that record is the
  // one behind 'pages/about'. The field has to be spared as well, or the sparse mood could remove
  // the markup again; hence 'content.content' comes first in `needs`. The parentheses are
  // required, because `void` binds more tightly than the assignment.
  prepare: ({ pages }: Records) => void (pages[0]!.content.content = markup),
})

/**
 * `push` returns the new length, which `void` drops. The setting stays in the records until the
 * platform is reset, so without a reset between screens it would reach the next one and pile up
 * with each visit. The dashboard's row spares 'value', since the setting says nothing without it.
 */
const landOnDashboard = ({ hubSettings }: Records) =>
  void hubSettings.push({ type: 'DEFAULT_LOGGED_STATE', value: 'DASHBOARD' })

/** Every screen of the app. Each is opened while the platform is unkind; a new one adds its row. */
// prettier-ignore
export const screens: Screen[] = [
  { name: 'welcome', who: 'visitor', address: 'introduction/welcome', shows: button('Login') },
  { name: 'features', who: 'visitor', address: 'introduction/features', shows: button('All Courses') },
  { name: 'courses', who: 'visitor', address: 'introduction/courses', needs: listed, shows: button('Subscribe') },
  { name: 'welcome to a course', who: 'visitor', address: 'course/first-aid', shows: button('Login') },
  { name: 'features of a course', who: 'visitor', address: 'course/first-aid/introduction/features', shows: link('Read more') },
  { name: 'error', who: 'visitor', address: 'errors/unknown', shows: button('Try Again') },

  { name: 'log-in', who: 'visitor', address: 'authentication', shows: button('Log In') },
  { name: 'sign-up, with its countries', who: 'visitor', address: 'authentication/sign-up', spares: ['GET /profile/v2/locations/country'], taps: ['+32'], shows: text('+351') },
  { name: 'forgotten password', who: 'visitor', address: 'authentication/recover-password', shows: role('textbox') },
  { name: 'new password', who: 'visitor', address: 'authentication/recover-password/create/0a1b2c3d-0a1b-0a1b-0a1b-0a1b2c3d4e5f', shows: field('Password') },
  { name: 'access by token', who: 'visitor', address: 'authentication/token-access', shows: role('textbox') },
  { name: 'back from the provider', who: 'visitor', address: 'authentication/itsme?code=unknown', needs: ['reference'], spares: ['POST /authorization/v1/oauth/itsme', 'GET /authorization/v1/actuator/health'], shows: field('First name') },
  { name: 'permissions', who: 'visitor', address: 'authentication/accept-permissions', shows: text('Permissions') },
  { name: 'second factor', who: 'Noor', address: 'authentication/two-factor/create', shows: text('Two-factor') },

  { name: 'feed', who: 'Noor', address: 'feed', needs: [...listed, ...learner], shows: role('progressbar') },
  { name: 'dashboard', who: 'Noor', address: 'dashboard', needs: [...listed, 'value'], prepare: landOnDashboard, shows: text('Dashboard') },
  { name: 'enrolment', who: 'Noor', address: 'course/living-with-dementia/enroll', shows: role('checkbox') },
  { name: 'request for time', who: 'Noor', address: 'course/clean-hands/classroom', needs: [...learner, 'courses.expirationDate'], shows: role('dialog') },

  { name: 'content step', who: 'Noor', address: `${classroom}/1204`, needs: learner, shows: button('Next step') },
  { name: 'steps of a course', who: 'Noor', address: `${classroom}/1204`, needs: learner, taps: ['Steps'], shows: role('progressbar') },
  { name: 'discussion board', who: 'Noor', address: `${classroom}/1204`, needs: [...learner, 'topics'], taps: ['Discussion Board'], shows: (page) => page.locator('.argument') },
  { name: 'library of a step', who: 'Noor', address: `${classroom}/1204`, needs: [...learner, 'hasAttachedLibraryFiles'], taps: ['Library'], shows: (page) => page.locator('.items button') },
  { name: 'survey', who: 'Noor', address: `${classroom}/1206`, needs: [...learner, 'questions'], shows: role('textbox') },
  { name: 'exam before its start', who: 'Noor', address: `${classroom}/1209`, needs: learner, shows: button('Next step') },
  { name: 'multiple choice', who: 'Noor', address: `${classroom}/1207`, needs: [...exam, 'questions.booleanAnswers'], taps: ['Start Exam'], shows: role('radio') },
  { name: 'exam', who: 'Noor', address: `${classroom}/1209`, needs: exam, taps: ['Start Exam'], shows: role('textbox') },
  { name: 'upload in an exam', who: 'Noor', address: `${classroom}/1209`, needs: [...exam, 'submissions.type'], taps: ['Start Exam', '2.'], shows: button(/^(File|Take a picture)$/) },
  { name: 'feedback on an exam', who: 'Noor', address: 'course/medication-safety/classroom/1803', needs: exam, taps: ['Results', 'Finished'], shows: text('Your score') },
  { name: 'certificate to issue', who: 'Noor', address: `${classroom}/1210`, needs: learner, shows: button('Issue your certificate') },
  { name: 'certificate', who: 'Lucas', address: 'course/living-with-dementia/classroom/1506', needs: [...learner, 'fileId'], shows: button('Download your certificate') },

  { name: 'page without its text', who: 'visitor', address: 'pages/about', needs: ['content'], shows: text('about') },
  { name: 'page that speaks of the user', who: 'Noor', address: 'pages/about', needs: ['content.content'], shows: text('Good to have you') },
  { name: 'page of a course', who: 'Noor', address: 'course/first-aid/pages/about', needs: ['content.content'], shows: link('Read more') },
  { name: 'library', who: 'Amira', ...hubPage('<cavora-library></cavora-library>', 'role', 'permissions'), shows: button('Add') },
  { name: 'file of a library', who: 'Noor', ...hubPage('<cavora-library path="protocols"></cavora-library>', 'fileId'), taps: [/^(File|When somebody chokes)$/], shows: button('Download') },
  {
    name: 'page with widgets',
    who: 'Noor',
    ...hubPage(
      `<cavora-banner></cavora-banner>
      <cavora-courses></cavora-courses>
      <cavora-course-view course="courses[0]"></cavora-course-view>
      <cavora-steps-list course="courses[0]"></cavora-steps-list>
      <cavora-links></cavora-links>
      <cavora-library path="hub.country"></cavora-library>
      <video-player type="orvane" video-id="9001"></video-player>`,
      ...listed, ...learner, 'status', 'menu', 'visibility',
    ),
    shows: role('progressbar'),
  },
]
