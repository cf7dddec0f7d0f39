import type { Transition } from '@uirouter/core'
import { Certificates } from '@/_core/data/cavora-v2'
import { hideSplashScreen } from '@/_core/device/splash-screen'
import { crumb } from '@/_core/navigation/bread-crumbs'
import { classifyFailure } from '@/_core/http/classify-failure'
import type { ScreenState } from '@/_core/navigation/router'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

const home = crumb('HOME', 'verify.home')

function ResolveCertificate(change: Transition) {
  const { certificatesIdentifier } = change.params()
  return Certificates.get({ certificatesIdentifier }).catch((failure) => {
    const code = classifyFailure(failure) === 'missing' ? 404 : 500
    FeedbackNotifications().error(`FEEDBACK_CERTIFICATE_VALIDATION_${code}`)
    const options = { location: 'replace', reload: true } as const
    throw { redirectTo: home.link, options } satisfies StateRejection
  })
}

/**
 * The screens of the certificate check. They belong to no hub, so their URLs do not begin with a hub, country
 * and language.
 */
export const verifyStates: ScreenState[] = [
  {
    name: 'verify',
    abstract: true,
    url: '/verify',
    guards: { splashScreen: () => void hideSplashScreen() },
    views: { '': () => import('./verify.mobile.vue') },
  },
  {
    name: 'verify.home',
    url: '',
    data: { breadCrumb: [home] },
    views: { content: () => import('./verify.home.mobile.vue') },
  },
  {
    name: 'verify.read',
    url: '/{certificatesIdentifier:[^/]+}',
    data: { breadCrumb: [home, crumb('CERTIFICATE.VALIDATION', 'verify.read')] },
    guards: { certificate: ResolveCertificate },
    views: { content: () => import('./verify.read.mobile.vue') },
  },
]
