import { expect, it } from 'vitest'
import type { Course } from '@/_core/tenant/course'
import { courseSlugFor } from './course.slug'

const courses = (...roles: string[]) =>
  ['a', 'b', 'c'].map((slug) => ({
    slug,
    scholar: roles.includes(`scholar of ${slug}`),
    evaluator: roles.includes(`evaluator of ${slug}`),
  })) as Course[]

it.each([
  ['the course in the URL', 'b', courses('scholar of c'), 'b'],
  [
    'a course that the user studies, if the URL names an unknown one',
    'gone',
    courses('evaluator of b', 'scholar of c'),
    'c',
  ],
  [
    'a course that the user evaluates, if the URL names an unknown one and they study none',
    'gone',
    courses('evaluator of b'),
    'b',
  ],
  [
    'the first course, if the URL names an unknown one and the user has no role in any',
    'gone',
    courses(),
    'a',
  ],
  ['the course in the URL, if no courses are known', 'gone', [], 'gone'],
])('a URL with the slug of a course opens %s', (_, requested, list, opened) => {
  expect(courseSlugFor(requested, list)).toBe(opened)
})
