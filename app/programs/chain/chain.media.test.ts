// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import { AppAudio } from '@/_core/device/app-audio'
import { gate } from '../../../platform/requests'
import { ChainMediaController } from './chain.media.controller'

it('shows that an audio recording is running only once the microphone is on', async () => {
  const microphone = gate()
  AppAudio.replace({ startRecord: () => microphone.until })
  const validation = { type: 'audio' } as const
  const vm = effectScope().run(() =>
    ChainMediaController({ id: 'voice', type: 'media', validation }),
  )!
  const isOn = vm.record()
  expect(vm.isRecording.value).toBe(false)
  microphone.release()
  await isOn
  expect(vm.isRecording.value).toBe(true)
})
