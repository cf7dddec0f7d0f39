import { Connection } from '../device/connection'
import { hasShell } from '../device/shell'
import { HttpFailure, InvalidResponseFailure } from '../http/request'
import { pause } from '../kernel/pause'
import { Authentication } from '../session/authentication'
import { headerOf, isExpired, type SessionToken } from '../session/session-token'
import { AuthorizationService } from './authorization-service'

/** The statuses of a service that is unavailable or overloaded. They don't mean that a token is invalid. */
const unavailableStatuses = [408, 429, 502, 503, 504]

const exchanges = new WeakMap<SessionToken, Promise<SessionToken>>()

/**
 * Exchanges a session's refresh token for a new session token. Callers with the same token share one request,
 * because a refresh token may be valid only once.
 */
function exchange(token: SessionToken) {
  const answer =
    exchanges.get(token) ?? AuthorizationService().doRefreshSession(token.refresh_token ?? '')
  exchanges.set(token, answer)
  return answer
}

/** Returns a valid authorization header for a last request on behalf of a user who has signed out. */
export async function headerAfterSignOut(token: SessionToken) {
  const needsExchange = isExpired(token) || exchanges.has(token)
  return headerOf(needsExchange ? { ...token, ...(await exchange(token)) } : token)
}

/**
 * How long a window waits while another one refreshes the session, in milliseconds. Less than the time
 * for which requests wait for a new token.
 */
const maxLockWait = 10_000

/**
 * Lets only one window of a browser refresh the session at a time, because all of them share it. Stops
 * waiting after `maxLockWait`, because a window that the browser has suspended never releases the lock.
 */
function withRefreshLock(act: () => Promise<void>) {
  if (hasShell() || !navigator.locks) return act()
  const wait = new AbortController()
  void pause(maxLockWait).then(() => wait.abort())
  return navigator.locks.request('session-refresh', { signal: wait.signal }, act).catch(act)
}

/**
 * Exchanges the token of a session for a new one. Ignores the response if the session has changed
 * meanwhile.
 */
export async function refreshSession({ authentication }: { authentication: SessionToken }) {
  if (!Connection().isOnline()) return Authentication().postponeRefresh()
  await withRefreshLock(() => refresh(authentication))
}

async function refresh(authentication: SessionToken) {
  const { getTokenRecord, postponeRefresh, refreshToken, logOut, check } = Authentication()
  const isOvertaken = () => {
    // Another window may have exchanged the token already: `check` takes over its result.
    check()
    return getTokenRecord() !== authentication
  }
  if (isOvertaken()) return
  try {
    const answer = await exchange(authentication)
    if (!isOvertaken()) refreshToken(answer)
  } catch (failure) {
    if (isOvertaken()) return
    // Sign out only if the service itself refused the token. A missing response, or the login page of a
    // public Wi-Fi, is no refusal.
    const status = failure instanceof HttpFailure && failure.status
    if (
      status &&
      !unavailableStatuses.includes(status) &&
      !(failure instanceof InvalidResponseFailure)
    )
      logOut(true)
    else {
      exchanges.delete(authentication)
      postponeRefresh()
    }
  }
}
