// @vitest-environment jsdom
import { effectScope, ref } from 'vue'
import { expect, it } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { HooksComponentController } from './hooks.controller'

const platform = usePlatform()

it('updates the links of the hub when the phone has slept', async () => {
  await platform.signIn()
  // The controller runs in an effect scope, as it would in a component's setup, so that `stop` can
  // end it.
  const screen = effectScope()
  const { items } = screen.run(() => HooksComponentController('demo', ref()))!
  // Wait for the first request before adding a hook. Otherwise the first load could already return
  // it, without the event.
  await expect.poll(() => platform.requestsTo('GET /qln/v2/hubs/demo/hooks')).toHaveLength(1)

  platform.records.hooks.push({ id: 1, platform: 'ALL' })
  announce('changes:missed')
  await expect.poll(() => items.value).toHaveLength(1)
  screen.stop()
})
