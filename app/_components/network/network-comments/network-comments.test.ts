// @vitest-environment jsdom
import { effectScope } from 'vue'
import { expect, it } from 'vitest'
import type { NetworkEntry } from '@/_core/data/social/types'
import { NetworkService } from '@/_core/network/network-service'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { NetworkCommentsDirectiveController } from './network-comments.controller'

const platform = usePlatform()

it.each([
  ['PUBLIC_FEED', 602, 'PUBLIC_FEED', 603, false],
  ['PUBLIC_FEED', 602, 'SPECIFIC_FEED', 603, true],
  ['SPECIFIC_FEED', 602, 'PUBLIC_FEED', 603, true],
  ['SPECIFIC_FEED', 602, 'SPECIFIC_FEED', 602, false],
  ['SPECIFIC_FEED', 602, undefined, 602, false],
] as const)(
  'a member with a role can comment only in the feed that the role can write in. Role: %s %i. Entry: %s %i. Read-only: %s',
  async (own, externalId, writePolicy, token, isReadOnly) => {
    await platform.signIn()
    await NetworkService().checkPermissions('demo', true)
    const network = NetworkService().getNetworkById(503)!
    Object.assign(network.myPermission!, { role: { externalId, writePolicy: own } })
    const entry = { instancesId: 503, role: { token, writePolicy } } as unknown as NetworkEntry
    const screen = effectScope()
    const { readOnly } = screen.run(() => NetworkCommentsDirectiveController(() => entry))!
    expect(readOnly).toBe(isReadOnly)
    screen.stop()
  },
)
