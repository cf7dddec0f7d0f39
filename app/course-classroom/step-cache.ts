import { HubsCourseSteps } from '@/_core/data/cavora-v2'
import type { OpenStep } from '@/_core/data/records/open-step'
import { HttpFailure } from '@/_core/http/request'
import { sessionService } from '@/_core/session/session-lifetime'

type StepParams = Parameters<typeof HubsCourseSteps.get>[0]

/** Whether a request has failed without any response from the service, for example while offline. */
const hasNoResponse = (failure: unknown) =>
  failure instanceof HttpFailure && failure.status === undefined

/** Loads steps and keeps them, so that the learner can return to them while offline. */
export const StepCache = sessionService('StepCache', () => {
  const steps = new Map<string, OpenStep>()

  return {
    async read(keys: StepParams): Promise<OpenStep> {
      const name = JSON.stringify(keys)
      try {
        const step = await HubsCourseSteps.get(keys)
        steps.set(name, step)
        return step
      } catch (failure) {
        const cached = steps.get(name)
        if (cached && hasNoResponse(failure)) return cached
        throw failure
      }
    },
  }
})
