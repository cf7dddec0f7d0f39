import { beforeEach, expect, it } from 'vitest'
import { HubsSocialNetworks } from '../../app/_core/network/hubs-social-networks'
import { SocialInstancesThreads } from '../../app/_core/data/social/entry-models'
import { usePlatform } from '../for-unit-tests.ts'

const platform = usePlatform()
beforeEach(async () => {
  await platform.signIn()
  platform.hasMinimalResponses = true
})

it('a service that returns as little as possible sends the ids of networks as texts, and accepts them in requests', async () => {
  const [network] = await HubsSocialNetworks.query({ hubsSlug: 'demo' })
  expect(network).toMatchObject({ id: 'n31', instanceId: 'n501' })
  await network!.loadPermissions(true)
  expect(network!.isWritable()).toBe(true)
  const [entry] = await network!.loadThreads({ instancesThreadsToken: 'global' })
  expect(entry?.instancesId).toBe('n501')
})

it('a service that returns as little as possible saves a record without returning it', async () => {
  const { length } = platform.records.entries
  for (let times = 0; times < 3; times++) {
    const entry = SocialInstancesThreads.create({ instancesId: 'n501', body: 'Good morning' })
    expect(await entry.save()).toBeUndefined()
  }
  expect(platform.records.entries).toHaveLength(length + 3)
})
