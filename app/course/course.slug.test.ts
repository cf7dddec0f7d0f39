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
  ['the course itself', 'b', courses('scholar of c'), 'b'],
  ['the one the user studies', 'gone', courses('evaluator of b', 'scholar of c'), 'c'],
  ['the one the user evaluates', 'gone', courses('evaluator of b'), 'b'],
  ['the first one', 'gone', courses(), 'a'],
  ['nothing else, while no course is known', 'gone', [], 'gone'],
])('chooses the course for the URL: %s', (_, requested, list, opened) => {
  expect(courseSlugFor(requested, list)).toBe(opened)
})
