/*
 * Creates the pages of the hub and, separately, those of its courses. Both helpers end in the
 * article function: a legal page is an ordinary page whose content is wrapped in a widget and
 * whose menu is then overridden. The path of a legal page also forms the widget's tag name, so
 * cookie-policy becomes cavora-cookie-policy-page, and a new path needs a widget of that name.
 * Values in ${} are filled in when the module loads, while double braces stay in the content as
 * text. The courses share one array of terms, so changing it affects all five.
 */
import { localDeployment } from '../../settings/deployment.ts'
import { article, type ArticleRecord } from './articles.ts'
import { inDays } from './days.ts'
import { desk, list, pageLink, paragraphs, strip } from './html.ts'
import { pictures } from './pictures.ts'
import { portalPages } from './portal-pages.ts'
import { hubTags } from './tags.ts'
import { wiki } from './wiki.ts'

/** Creates a page of the demo hub. The path of the page is also its slug. */
const page = (id: number, path: string, title: string, ...content: string[]): ArticleRecord => ({
  ...article([id, path, 'PAGE'], inDays(-90), { title, content: content.join('') }),
  menu: 'TOP_MENU',
  visibility: 'BOTH',
})

/**
 * Creates a legal page, such as the cookie policy. Screens link to it at the bottom. Its markup consists of a
 * widget that adds the app's own heading.
 */
const legalPage = (id: number, path: string, title: string, ...texts: string[]): ArticleRecord => ({
  ...page(
    id,
    path,
    title,
    `<cavora-${path}-page><content-after>${paragraphs(...texts)}</content-after></cavora-${path}-page>`,
  ),
  menu: 'BOTTOM_MENU',
})

/**
 * Portal and wiki pages get their ids from their position, in ranges between the fixed ids. Wiki
 * pages count up from 430, so an eleventh gets 440 and a twelfth would collide with evaluators at
 * 441. Portal pages count up from 450, which leaves room for 21 before webinars at 471. Inserting
 * an entry in the middle of either record shifts the ids after it. Course pages reuse paths such
 * as privacy-policy under ids of their own, 423 instead of 404, so a path alone does not identify
 * a page across hub and courses.
 */
export const pages = [
  page(
    401,
    'about',
    'About the academy',
    paragraphs(
      '{{ hub.content.name }} belongs to the forty homes and wards whose people learn in it. Every course is written and taught by somebody who did the work last week.',
    ),
    strip(
      [pictures.academy, 'The house of the academy'],
      [pictures.medication, 'The trolley of a medication round'],
      [pictures.dementia, 'An armchair at a window, and a cat'],
    ),
    `<uim-alert>
      <h2>{{ isLogged ? 'Good to have you, ' + user.firstname : 'You are welcome here' }}</h2>
      <p>{{ hub.content.support }}</p>
    </uim-alert>`,
    '<h2>Look around</h2>',
    list(
      pageLink('how-to-join', 'How you join'),
      pageLink('faq', 'What others have asked'),
      pageLink('wiki', 'What we look up in a shift'),
      pageLink('discover', 'What is new'),
      pageLink('contact', 'Write to the desk'),
    ),
  ),
  page(
    441,
    'evaluators',
    'Who reads your exams',
    paragraphs('A passed exam is worth <score-points-display points="50"></score-points-display>'),
    '<cavora-evaluators course-id="12" course-slug="first-aid"></cavora-evaluators>',
  ),
  page(402, 'footer', 'Footer', paragraphs('Ravelinde Academy, Lindelaan 12, Oudmere')),
  page(
    403,
    'page-not-found',
    'This page has moved on',
    `<cavora-page-not-found-page>
      <content-before>${paragraphs(`It may have a new name. The desk finds it for you: ${desk}.`)}</content-before>
    </cavora-page-not-found-page>`,
  ),
  legalPage(
    404,
    'privacy-policy',
    'Your data',
    'We keep what you tell us as long as you learn with us: your profile, your answers, your certificates. Nobody else gets them.',
    `You can see, correct and delete all of it. Write to ${desk}.`,
  ),
  legalPage(
    405,
    'terms-of-service',
    'Our agreement',
    'What you learn here is yours. What you read about residents and colleagues stays here.',
  ),
  legalPage(
    406,
    'cookie-policy',
    'What the app remembers',
    'The app remembers your sign-in and your language on this device, and nothing about other apps.',
    '<strong id="cookie-settings">Your settings.</strong> There is nothing to switch off: log out, and the app forgets who you are.',
  ),
  legalPage(
    407,
    'legal-notice',
    'Who we are',
    '{{ hub.legalName }}, Lindelaan 12, Oudmere. The association is led by nine of its members, who are elected every second year.',
  ),
  legalPage(
    408,
    'disclaimer',
    'What a course cannot do',
    'A course is no prescription. In doubt, the doctor and the protocol of your own home come first, always.',
  ),
  legalPage(
    409,
    'safe-harbor',
    'Where your data are',
    'On computers in Belgium, with a copy in Luxembourg. They go nowhere else.',
  ),
  page(
    410,
    'how-to-join',
    'Come and learn with us',
    `<cavora-how-to-join>
      <content-after>${paragraphs(
        'You work in one of the forty homes? Then it costs you nothing: your home has paid.',
        `You work elsewhere? Ask the desk for a place as a guest: ${desk}.`,
      )}</content-after>
    </cavora-how-to-join>
    <cavora-banner></cavora-banner>`,
  ),
  page(
    411,
    'faq',
    'What others have asked',
    `<cavora-faq-page hide-default="true">
      <content-before>
        <details><summary>Can I stop in the middle of a lesson?</summary>
        <p>Whenever a bell rings. It waits where you left it.</p></details>
        <details><summary>Does my employer see my answers?</summary>
        <p>No. Your employer sees which certificates you have, and nothing else.</p></details>
        <details><summary>I failed the exam. What now?</summary>
        <p>Sleep on it, read the answers of your evaluator, and try again. Half of us did.</p></details>
      </content-before>
    </cavora-faq-page>`,
  ),
  ...Object.entries(portalPages).map(([path, [title, content]], index) => ({
    ...page(450 + index, path, title, content),
    tags: path === 'discover' ? [hubTags.team] : [],
  })),
  page(
    471,
    'webinars',
    'Join a webinar',
    `<cavora-webinars-registration token="pain-without-words" trackers="${localDeployment.CAVORA_STATIC_HOST}/trackers/registration">
      <content-before><h2>Pain that has no words</h2><p>Free, also for guests.</p></content-before>
    </cavora-webinars-registration>
    <cavora-events title="Coming up" limit="2"></cavora-events>`,
    paragraphs(pageLink('calendar', 'The whole year')),
  ),
  {
    ...page(472, 'calendar', 'Our year', '<cavora-events-page></cavora-events-page>'),
    menu: 'NONE' as const,
  },
  ...Object.entries(wiki).map(([path, [title, content]], index) =>
    page(430 + index, path, title, content),
  ),
]

/** The legal pages that apply to a course and not to the whole hub. */
const courseTerms = [
  legalPage(
    422,
    'terms-of-service',
    'What we ask of you in a course',
    'You learn for yourself: nobody else answers your exams, and you answer nobody else’s.',
    'The residents in our stories are real people under other names. Leave them here when you close the app.',
  ),
  legalPage(
    423,
    'privacy-policy',
    'Who sees your answers',
    'Your evaluator reads your exams, and nobody else does. Your employer hears only that you have the certificate.',
  ),
  legalPage(424, 'disclaimer', 'What a course cannot do', 'A course is no prescription.'),
]

/** The pages of each course, by the course's slug. */
export const coursePages: Record<string, ArticleRecord[]> = {
  'living-with-dementia': courseTerms,
  'medication-safety': courseTerms,
  'last-phase': courseTerms,
  'clean-hands': courseTerms,
  'first-aid': [
    ...courseTerms,
    page(
      421,
      'about',
      'About this course',
      `<cavora-layout><cavora-content>
        ${paragraphs('Eleven short steps, about an hour and a half. Tomas reads every exam himself and answers within a week.')}
        <hide-offline><cavora-courses-item></cavora-courses-item></hide-offline>
      </cavora-content></cavora-layout>`,
    ),
  ],
}
