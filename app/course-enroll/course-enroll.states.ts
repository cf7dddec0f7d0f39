/*
 * Declares the enrolment screen and the guards that protect it. The abstract parent can't be
 * opened itself and holds the guards for its child, whose empty URL makes `/enroll` open it. The
 * child's controller reads the result of `legalDocuments` with `guardResult`, so that name must
 * stay the same.
 */
import { PermissionGate } from '@/_core/authentication/permission-gate'
import { courseCrumb, crumb, landingCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { ResolveLegalDocuments, ResolvePreEnroll } from './course-enroll.guards'

export const courseEnrollStates: ScreenState[] = [
  {
    name: 'app.course.enroll',
    abstract: true,
    url: '/enroll?isSignup',
    guards: {
      isApproved: () => PermissionGate().isApproved(),
      legalDocuments: ResolveLegalDocuments,
      preEnroll: ResolvePreEnroll,
    },
  },
  {
    name: 'app.course.enroll.home',
    url: '',
    data: {
      stateType: 'PRIVATE',
      redirectTo: 'LOGIN',
      redirectParams: { isSignup: true },
      breadCrumb: [
        landingCrumb,
        courseCrumb(landingCrumb.link),
        crumb('ENROLL', 'app.course.enroll.home'),
      ],
    },
    views: { 'content@app': () => import('./course-enroll.home.mobile.vue') },
  },
]
