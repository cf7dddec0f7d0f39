import { article, paragraphs } from './articles.ts'
import { inDays } from './days.ts'

/** A page is found by its path, which is its slug. */
const page = (id: number, path: string, title: string, ...texts: string[]) =>
  article([id, path, 'PAGE'], inDays(-90), { title, content: paragraphs(...texts) })

const desk = '<a href="mailto:desk@example.org">desk@example.org</a>'

export const pages = [
  page(
    401,
    'about',
    'About the academy',
    'The Ravelinde Academy belongs to the forty homes and wards whose people learn in it. Every course is written and taught by somebody who did the work last week.',
    `Something missing? Write to ${desk}.`,
  ),
  page(402, 'footer', 'Footer', 'Ravelinde Academy, Lindelaan 12, Oudmere'),
  page(
    403,
    'page-not-found',
    'This page has moved on',
    `It may have a new name. The search finds it, and so does the desk: ${desk}.`,
  ),
  page(
    404,
    'privacy-policy',
    'Privacy policy',
    'We keep what you tell us as long as you learn with us: your profile, your answers, your certificates. Nobody else gets them.',
    `You can see, correct and delete all of it. Write to ${desk}.`,
  ),
  page(
    405,
    'terms-of-service',
    'Terms of service',
    'What you learn here is yours. What you read about residents and colleagues stays here.',
  ),
  page(
    406,
    'cookie-policy',
    'Cookie policy',
    'The app remembers your sign-in and your language on this device, and nothing about other apps.',
  ),
]

/** By course slug. */
export const coursePages: Record<string, typeof pages> = {
  'first-aid': [
    page(
      421,
      'about',
      'About this course',
      'Nine steps, about an hour and a half. Tomas reads every exam himself and answers within a week.',
    ),
  ],
}
