import { ref } from 'vue'
import { HubsCoursesStepsCertificate } from '@/_core/data/cavora-v2'
import type { StepCertificate } from '@/_core/data/records/certificate'
import type { FileRecord } from '@/_core/data/records/file-record'
import type { OpenStep } from '@/_core/data/records/open-step'
import { Files } from '@/_core/files/files'
import { ignoreMissing, classifyFailure } from '@/_core/http/classify-failure'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { isHubStaff } from '@/_core/session/is-hub-staff'
import type { Course } from '@/_core/tenant/course'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** The time (ms) between two requests while the service creates the file of a new certificate. */
const pollInterval = 500
/**
 * The maximum number of requests for the file of a certificate, which take about 30 seconds. Then the learner
 * can try again.
 */
const maxReads = 60

export function ModuleCertificateController(course: Course, step: OpenStep) {
  const keys = {
    hubsSlug: scope.hub!.slug,
    hubsCoursesSlug: course.slug,
    hubsCoursesStepsId: step.id,
  }
  const certificate = ref<StepCertificate>()
  const file = ref<FileRecord>()
  const isLoading = ref(false)
  const isIssuing = ref(false)
  /** Whether the certificate could not be loaded. It is then unknown whether there is one. */
  const hasFailed = ref(false)
  const lifetime = useLifetime()

  /** Loads the certificate, and polls until it has a file. */
  async function getCertificate() {
    isLoading.value = true
    hasFailed.value = false
    let found: StepCertificate | undefined
    try {
      for (let reads = 0; !lifetime.isOver && !certificate.value; reads++) {
        if (reads === maxReads) return void (hasFailed.value = true)
        ;[found] = await HubsCoursesStepsCertificate.query(keys)
        if (!found) {
          // The learner has no certificate yet. Show a message, but don't set `hasFailed`, so that they can
          // still issue one.
          if (!lifetime.isOver) {
            FeedbackNotifications().error('FEEDBACK_FAIL_RESOLVE_YOUR_CERTIFICATE')
          }
          return
        }
        if (found.fileId) {
          // If the record of the certificate's file cannot be loaded, offer the file without its name.
          const record = await Files().get(found.fileId).catch(ignoreMissing)
          file.value = record ?? { id: found.fileId, extension: '.pdf' }
          certificate.value = found
        } else await pause(pollInterval)
      }
    } catch (failure) {
      reportUnexpected(failure)
      const isMissing = !found && classifyFailure(failure) === 'missing'
      hasFailed.value = !isMissing
    } finally {
      isLoading.value = isIssuing.value = false
    }
  }

  async function issue() {
    isIssuing.value = true
    try {
      const issuing = HubsCoursesStepsCertificate.create(keys).save()
      await issuing.catch(async (failure) => {
        // The service may have issued the certificate although the request failed, so look for it.
        const found = await HubsCoursesStepsCertificate.query(keys)
        if (found.length === 0) throw failure
      })
    } catch (failure) {
      reportUnexpected(failure)
      isIssuing.value = false
      FeedbackNotifications().error('FEEDBACK_FAIL_TO_ISSUE_CERTIFICATE')
      return
    }
    FeedbackNotifications().success('FEEDBACK_YOUR_CERTIFICATE_WAS_ISSUED')
    await getCertificate()
  }

  const isLearner = !isHubStaff(scope)
  if (isLearner) void getCertificate()

  return { certificate, file, isLoading, isIssuing, hasFailed, isLearner, getCertificate, issue }
}
