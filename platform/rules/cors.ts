import { cors as honoCors } from 'hono/cors'
import { tenantHeaders } from './tenant.ts'

/**
 * The web pages that may send requests to the platform: those on this machine and the app's native shell, but
 * no web site that is open in the same browser.
 */
const isLocal = /^[a-z]+:\/\/(localhost|127\.0\.0\.1|[\w.-]+\.localhost)(:\d+)?$/

export const cors = honoCors({
  origin: (origin) => (isLocal.test(origin) ? origin : null),
  // Allow credentials, because the library of the realtime channel (SockJS) sends them with its first
  // request.
  credentials: true,
  allowHeaders: [
    'Authorization',
    'Content-Type',
    'Accept-Language',
    'Content-Encoding',
    ...tenantHeaders,
    'X-Orvn-Invite-Code',
    'X-Orvn-Client',
    'X-Oauth-Key',
    'X-Orvn-Provider',
    'X-Orvn-Reference',
    'X-Orvn-App-Version',
    'X-Orvn-App-Name',
    'X-Orvn-App-Platform',
  ],
  exposeHeaders: ['X-Orvn-Pagination', ...tenantHeaders],
  maxAge: 7200,
})
