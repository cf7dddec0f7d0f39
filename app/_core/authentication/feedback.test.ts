import { afterEach, beforeEach, expect, it } from 'vitest'
import { reply } from '../http/reply.testing'
import { transport } from '../http/transport'
import { resetServices } from '../kernel/service'
import { ErrorReports } from '../reports/error-reports'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { Popup } from '../ui/popup'
import { AuthorizationService } from './authorization-service'

const { send } = transport
const person = {} as Parameters<ReturnType<typeof AuthorizationService>['doCreatePerson']>[0]
const logIn = () => AuthorizationService().doLogIn('noor', 'x')
const create = () => AuthorizationService().doCreatePerson(person, 't')
const reset = () => AuthorizationService().doChangePassword('x', 't')
const check = () => AuthorizationService().checkToken('t')

let told: string[]
const tell = (kind: string) => (text?: string) => void told.push(`${kind} ${text}`)

beforeEach(() => {
  told = []
  ErrorReports.replace({ notify: () => {} })
  FeedbackNotifications.replace({
    success: tell('success'),
    warning: tell('warning'),
    error: tell('error'),
  })
  Popup.replace({
    alert: async (_title, message) => tell('box')(message),
    offline: async () => tell('box')('offline'),
  })
})
afterEach(() => {
  transport.send = send
  resetServices()
})

const credentials = 'warning AUT.FEEDBACK.AUTHORIZATION.TOKEN.200.BAD_CREDENTIALS'
const unknown = 'box Error while sending your request. Please, try again later.'

it.each<[call: () => Promise<unknown>, status: number, data: unknown, told: string[]]>([
  [logIn, 200, { access_token: 'a' }, ['success AUT.FEEDBACK.AUTHORIZATION.TOKEN.200.SUCCESS']],
  [logIn, 200, { error: 'x', error_description: 'BAD_CREDENTIALS_3' }, [credentials]],
  [logIn, 401, { error: 'BAD_CREDENTIALS' }, [credentials]],
  [logIn, 400, { error: 'invalid_grant', error_description: '' }, ['warning invalid_grant']],
  [
    logIn,
    500,
    { error: 'SERVER_ERROR' },
    ['error AUT.FEEDBACK.AUTHORIZATION.TOKEN.500.SERVER_ERROR'],
  ],
  [create, 201, { login: 'noor' }, ['success AUT.FEEDBACK.PROFILE.PERSONS.201.CREATED']],
  [
    create,
    409,
    { response: 'EMAIL_ALREADY_EXISTS' },
    ['warning AUT.FEEDBACK.PROFILE.PERSONS.409.EMAIL_ALREADY_EXISTS'],
  ],
  [logIn, 401, 'Wrong password', ['box Please check the information and try again.']],
  [reset, 204, undefined, []],
  [reset, 502, '<html>Bad gateway</html>', [unknown]],
  [reset, 0, undefined, ['box offline']],
  [check, 400, { error_description: 'The token has ended' }, ['warning The token has ended']],
  [check, 0, undefined, []],
])(
  'tells the user whether a request succeeded: %o with the response %s %j shows %j',
  async (call, status, data, expected) => {
    transport.send = async (request) => reply(request, { status, data })
    await call().catch(() => undefined)
    expect(told).toEqual(expected)
  },
)
