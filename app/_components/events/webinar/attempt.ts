import { HttpFailure } from '@/_core/http/request'
import { scope } from '@/_core/kernel/scope'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Translation keys. Without one for it, a failure is told in the usual words. */
interface Banners {
  success?: string
  error?: string
}

/** Tells the user how a request has ended, and the caller whether it ended well. */
export async function attempt(request: Promise<unknown>, { success, error }: Banners = {}) {
  try {
    await request
  } catch (failure) {
    if (!(failure instanceof HttpFailure)) throw failure
    // For a guest, no later try would end better.
    const isForMembers = failure.status === 401 && !scope.isLogged
    FeedbackNotifications().error(isForMembers ? 'WEBINAR.FOR_MEMBERS' : (error ?? failureText()))
    return false
  }
  if (success) FeedbackNotifications().success(success)
  return true
}

/** The service's own word for why it has refused. */
export function refusalOf(failure: unknown) {
  const { error } = ((failure instanceof HttpFailure && failure.data) || {}) as { error?: unknown }
  return typeof error === 'string' && error ? error : undefined
}
