import { randomUUID } from 'node:crypto'
import type { NotificationSubscription } from '../../app/_core/data/records/notification-subscription.ts'
import { recordsBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { noTenant } from '../rules/tenant.ts'

/**
 * The service that stores how each person receives notifications (by email or on a phone), for all apps of
 * the platform.
 */
export const notifications = service(session, noTenant)

notifications.get('/settings', (c) => {
  const { id } = signedIn(c)
  return c.json(c.env.records.subscriptions.filter(({ profileId }) => profileId === id))
})

/**
 * Saves how the user receives notifications. Changes only the email addresses and phones in the request,
 * because all others belong to other apps.
 */
notifications.put('/settings', async (c) => {
  const { id: profileId } = signedIn(c)
  const { subscriptions } = c.env.records
  for (const entry of (await recordsBody(c)) as unknown as NotificationSubscription[]) {
    if (!['EMAIL', 'ANDROID'].includes(entry.type)) refuse(400, 'BAD_REQUEST', 'type')
    if (!entry.appId) refuse(400, 'BAD_REQUEST', 'appId')
    if (entry.type === 'ANDROID' && !entry.uuid) refuse(400, 'BAD_REQUEST', 'uuid')
    if (!entry.token) {
      subscriptions.push({ ...entry, profileId, token: randomUUID() })
      continue
    }
    const stored = subscriptions.find(({ token }) => token === entry.token)
    if (stored?.profileId !== profileId) refuse(404, 'SUBSCRIPTION_NOT_FOUND')
    Object.assign(stored!, entry)
  }
  return c.json(subscriptions.filter((entry) => entry.profileId === profileId))
})
