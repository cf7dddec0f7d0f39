/*
 * Declares the list of a course's evaluators and the screen of a single one. Both inherit the
 * `ownCourse` guard from the abstract parent, and their controllers read the course from it. The
 * detail URL needs at least one character after the slash, so `/evaluators/` opens the list.
 */
import type { Transition } from '@uirouter/core'
import { OC_CO_Evaluator } from '@/_core/data/cavora-v1'
import { courseCrumb, crumb, landingCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { courseOf } from './course-of'

const listCrumbs = [
  landingCrumb,
  courseCrumb(landingCrumb.link),
  crumb('EVALUATORS', 'app.course.evaluators.list'),
]

/**
 * Finds the course from the URL again instead of using the result of `ownCourse`. An unknown slug
 * therefore rejects with a 404 before any evaluator is requested.
 */
function ResolveEvaluator(change: Transition) {
  const course = courseOf(change.params())
  return OC_CO_Evaluator.find(change.params().evaluatorsId, { params: { courseId: course.id } })
}

export const courseEvaluatorsStates: ScreenState[] = [
  {
    name: 'app.course.evaluators',
    abstract: true,
    url: '/evaluators',
    guards: { ownCourse: (change) => courseOf(change.params()) },
  },
  {
    name: 'app.course.evaluators.list',
    url: '/',
    data: { breadCrumb: listCrumbs },
    views: { 'content@app': () => import('./course-evaluators.list.mobile.vue') },
  },
  {
    name: 'app.course.evaluators.read',
    url: '/{evaluatorsId:[^/]+}',
    data: { breadCrumb: [...listCrumbs, titleCrumb('app.course.evaluators.read')] },
    guards: { evaluator: ResolveEvaluator },
    views: { 'content@app': () => import('./course-evaluators.read.mobile.vue') },
  },
]
