// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import type { CardRecord } from './card-record'
import { coursePrice } from './course-price'
import { setCardPictures } from './first-picture'
import { readCard } from './read-card'

beforeEach(() => {
  Object.assign(scope, {
    hub: { id: 7, slug: 'demo', content: { title: 'Care' } },
    accessToken: 'secret',
  })
})

const read = (fields: Partial<CardRecord>) => readCard({ id: 3, slug: 'it', ...fields })
const course = { slug: 'aid' }
const step = { unlocked: true, course }
const classroom = ['app.course.classroom.read', { courseSlug: 'aid', stepId: 3 }] as const

// prettier-ignore
it.each([
  ['CERTIFICATE', step, 'COURSE_CERTIFICATE', 'step', ...classroom],
  ['CONTENT', step, 'COURSE_CONTENT', 'step', ...classroom],
  ['EXAM', step, 'COURSE_EXAM', 'step', ...classroom],
  ['MULTIPLE_CHOICE', step, 'COURSE_EXAM', 'step', ...classroom],
  ['SURVEY', step, 'COURSE_SURVEY', 'step', ...classroom],
  ['NEWS', {}, 'NEWS', 'blog', 'app.news.read', { newsSlug: 'it' }],
  ['EVENTS', {}, 'EVENTS', 'event', 'app.events.read', { eventsSlug: 'it' }],
  ['PAGE', {}, 'PAGE', 'pages', 'app.pages', { pagePath: 'it' }],
  ['PAGE', { course }, 'PAGE', 'pages', 'app.course.pages', { courseSlug: 'aid', pagePath: 'it' }],
  ['SELF_PACED', { course }, 'COURSE', 'course', 'app.course.home', { courseSlug: 'it' }],
  ['TIME_LIMITED', {}, 'COURSE', 'course', 'app.course.home', { courseSlug: 'it' }],
  ['FILE', { folder: { path: 'a' }, path: 'b' }, 'LIBRARY_FILE', 'libraryFile', 'app.library.list', { filesId: 3, path: 'a' }],
  ['FOLDER', { path: 'a/b' }, 'LIBRARY_FOLDER', 'libraryFile', 'app.library.list', { path: 'a/b' }],
  ['PRODUCT', {}, 'RESULT', 'pages', undefined, undefined],
])('the card of a %s record with %j has the type %s, the content type "%s" and a link to the screen %s', (type, fields, kind, slug, to, params) => {
  const card = read({ type, ...fields })
  expect([card.type, card.typesItem.slug, card.title]).toEqual([kind, slug, 'UNKNOWN TITLE'])
  expect(card.link).toEqual(to && { to, params })
})

it.each([
  [{ title: ' <b>Tea</b> &amp; cake ' }, 'Tea & cake', undefined],
  [
    { name: '{{ Cavora.content.title }}, {{ $ctrl.hub.slug }}{{ accessToken }}' },
    'Care, demo',
    undefined,
  ],
  [{ title: 'a', excerpt: '&lt;b&gt;', content: 'b' }, 'a', '<b>'],
  [
    { title: 'a', content: '<p>One.</p><p>Two.</p><script>3</script>', description: 'd' },
    'a',
    'One. Two.',
  ],
  [
    { title: 'a'.repeat(200), description: 'd'.repeat(1000) },
    `${'a'.repeat(150)}…`,
    `${'d'.repeat(450)}…`,
  ],
  [
    { title: 'a', content: `<img src="data:,${'0'.repeat(50_000)}"> Far\n <b> down</b>` },
    'a',
    'Far down',
  ],
])(
  'converts the title and text of a card to shortened plain text, case %#',
  (content, title, body) => {
    expect(read({ content })).toMatchObject({ title, content: body })
  },
)

it.each([
  [{ type: 'CONTENT', content: {} }, 'YOU_HAVE_NOT_UNLOCKED_THIS_STEP', false],
  [{ type: 'CONTENT', unlocked: true }, undefined, true],
  [{ type: 'EXAM', unlocked: true }, 'YOU_MUST_ACCESS_THE_EXAM_TO_SEE_ITS_CONTENT', true],
  [{ type: 'SURVEY', unlocked: true }, 'YOU_MUST_ACCESS_THE_SURVEY_TO_SEE_ITS_CONTENT', true],
  [{ type: 'CERTIFICATE', content: { program: 'Aid' } }, undefined, true],
  [
    { type: 'NEWS', content: { content: '<img src="a.png"><br>' } },
    'YOU_CAN_NOT_SEE_THIS_CONTENT_IN_THE_SEARCH_RESULT',
    true,
  ],
  [{ type: 'NEWS', content: { content: '<p><img src="a.png"></p>' } }, undefined, true],
])('shows on the card of the record %j the warning %s', (fields, message, hasLink) => {
  const { warning, link } = read(fields)
  expect([warning?.message, Boolean(link)]).toEqual([message, hasLink])
})

const size = 'format=thumbnail&quality=75&width=768&height=432'
const written = (address: string) => ({
  content: { content: `<p>a<img src="${address}"><img src="b">` },
})

it.each([
  [
    { type: 'SELF_PACED' },
    `http://api.localhost:8100/qln/v2/hubs/demo/courses/it/images/banner_web?${size}`,
  ],
  [{ coverFileId: 12, content: { imageUrl: 'x' } }, `http://images.localhost:8100/12/view?${size}`],
  [
    written('http://api.localhost/files/v1/123/view'),
    `http://images.localhost:8100/123/view?${size}`,
  ],
  [written('http://api.localhost/files/v2/123/view'), 'http://api.localhost/files/v2/123/view'],
  [written('https://example.org/files/v1/123/a.png'), 'https://example.org/files/v1/123/a.png'],
  [written('http://['), undefined],
  [
    { content: { content: `<!-- <img src="a"> --><IMG alt="1 > 0" src='http://b/?c&amp;d'>` } },
    'http://b/?c&d',
  ],
  [{}, undefined],
])('the card of the record %j shows the picture %s', (fields, image) => {
  const [record] = setCardPictures([{ id: 3, slug: 'it', ...fields }])
  expect(readCard(record!).image).toBe(image)
})

it.each([
  [undefined, ''],
  [{}, 'Free'],
  [{ price: '49.5' }, '€49.50'],
  [{ price: 5, currency: 'credits' }, 'credits 5.00'],
])('shows the price of a course with the settings %j as "%s"', (settings, price) => {
  expect(coursePrice({ id: 1, slug: 'it', settings })).toBe(price)
})
