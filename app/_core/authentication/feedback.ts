import { type Answer, HttpFailure } from '../http/request'
import { translate } from '../i18n/translate'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { Popup } from '../ui/popup'
import { feedbackKey, type FeedbackEndpoint } from './feedback-keys'

/** Tells the user how a request ended, and hands its outcome on. */
export const withFeedback = <T>(endpoint: FeedbackEndpoint, request: Promise<Answer<T>>) =>
  request.then(
    (answer) => feedbackResolve(endpoint, answer),
    (failure) => feedbackReject(endpoint, failure),
  )

function feedbackResolve<T>(endpoint: FeedbackEndpoint, { status, data }: Answer<T>) {
  const key = feedbackKey(endpoint, status, status === 200 ? 'SUCCESS' : 'CREATED')
  if (key) FeedbackNotifications().success(key)
  return data
}

function feedbackReject(endpoint: FeedbackEndpoint, failure: unknown): never {
  if (failure instanceof HttpFailure) showFailure(endpoint, failure)
  throw failure
}

function showFailure(endpoint: FeedbackEndpoint, failure: HttpFailure) {
  if (!failure.status) return void Popup().offline()
  if (showMessage(endpoint, failure)) return
  // Refused without a reason, or by a gateway, say, that knows nothing of the service behind it.
  const isRefused = failure.status < 500
  const text = isRefused ? 'LOGIN_SIGN_UP_VALIDATION_FAILED' : 'FEEDBACK_REQUEST_ERROR'
  void Popup().alert(translate('CORE.POPUP_ALERT_ERROR.TITLE_ERROR'), translate(text))
}

/** Shows what the service says of a failure; gives false when that is nothing. */
export function showMessage(endpoint: FeedbackEndpoint, { status = 0, data }: HttpFailure) {
  const { error_description, error, response } = (data ?? {}) as Record<string, unknown>
  const code = error_description || error || response
  if (typeof code !== 'string') return false
  // A code without a text of ours is the service's own message.
  const message = feedbackKey(endpoint, status, code) ?? code
  if (status < 500) FeedbackNotifications().warning(message)
  else FeedbackNotifications().error(message)
  return true
}
