import { PermissionGate } from '@/_core/authentication/permission-gate'
import { courseCrumb, landingCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

/** Loaded on demand: the guards include the rules of all steps and would slow down the start. */
export const fetchGuards = () => import('./course-classroom.guards')

export const courseClassroomStates: ScreenState[] = [
  {
    name: 'app.course.classroom',
    abstract: true,
    url: '/classroom',
    guards: {
      classroom: async (change) => (await fetchGuards()).ResolveClassroom(change),
      isApproved: () => PermissionGate().isApproved(),
    },
    views: {
      'content@app': () => import('./course-classroom.mobile.vue'),
      // The side panel belongs to the course and not to a single step, so that its long list of steps is
      // rendered only once.
      'menuRight@app': () => import('./course-classroom.navigation.include.mobile.vue'),
    },
  },
  {
    name: 'app.course.classroom.read',
    url: '/{stepId:int}',
    // Without a step id, the URL ends with "/classroom".
    params: { stepId: { value: 0, squash: true } },
    data: {
      stateType: 'PRIVATE',
      redirectTo: 'LOGIN',
      breadCrumb: [
        landingCrumb,
        courseCrumb(landingCrumb.link),
        titleCrumb('app.course.classroom.read'),
      ],
    },
    guards: { step: async (change) => (await fetchGuards()).ResolveStep(change) },
    views: { stepContent: () => import('./course-classroom.read.mobile.vue') },
  },
]
