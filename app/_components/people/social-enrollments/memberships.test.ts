import { expect, it } from 'vitest'
import { scope } from '@/_core/kernel/scope'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { participantId } from '../../../../platform/records/participants'
import { readMemberships } from './memberships'

const platform = usePlatform()

it('loads all networks of a participant, even if the service returns them in several pages', async () => {
  const { networks, members, people } = platform.records
  for (let id = 100; id < 125; id++) {
    networks.push({ ...networks[0]!, id })
    members[0]!.networks[id] = { readOnly: false, moderator: false }
  }
  await platform.signIn(people.find(({ firstname }) => firstname === 'Amira')!.id)
  Object.assign(scope, { hub: { slug: 'demo' } })
  const memberships = await readMemberships({ id: participantId(members[0]!.personId) })
  expect(memberships.map(({ id }) => id).join()).toBe(Object.keys(members[0]!.networks).join())
})
