import type { IssuedCertificate } from '@/_core/data/records/certificate'
import { readDate } from '@/_core/dates/read-date'
import { formatDate } from '@/_core/i18n/dates'
import { announce } from '@/_core/kernel/events'
import { guardResult } from '@/_core/navigation/guard-result'
import { Metadata } from '@/_core/navigation/metadata'
import { router } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { APP_VERIFY_CONSTANT } from './verify.constant'

export function VerifyReadController() {
  const certificate = guardResult<IssuedCertificate>('certificate')
  const { icon, logo, course, hub, primaryColor, primaryColorInverse } = certificate
  if (icon) Metadata().media({ mediaId: icon })
  // Announce the issuer's logo even if there is none. This removes the logo of the previous certificate.
  announce(APP_VERIFY_CONSTANT.events.logo, logo ?? undefined)
  useScreenTitle('CERTIFICATE.VALIDATION', () => course?.content?.name ?? '')

  return {
    /**
     * Returns the details of the certificate. Each key, such as "ISSUE_DATE", is the last part of the
     * translation key of the label.
     */
    lines: () => {
      const issuedAt = readDate(certificate.issuedAt)
      return {
        TITLE: certificate.step?.content?.title,
        CODE: certificate.identifier,
        ISSUE_DATE: issuedAt && formatDate(issuedAt, 'mediumDate', 'mediumTime'),
        PARTICIPANT: certificate.profile?.profile?.name,
        COURSE: course?.content?.title,
        ISSUED_BY: hub?.legalName,
      }
    },
    courseName: course?.content?.title || course?.content?.name,
    buttonStyle: {
      backgroundColor: primaryColor ?? undefined,
      borderColor: primaryColor ?? undefined,
      color: primaryColorInverse ?? undefined,
    },

    getCourseHref() {
      if (!hub || !course) return
      const prefix = { hubsSlug: hub.slug, countriesSlug: 'ww', languagesSlug: 'en' }
      return router.stateService.href('app.course.home', { ...prefix, courseSlug: course.slug })
    },
    back: () => router.stateService.go('verify.home', {}, { reload: true }),
  }
}
