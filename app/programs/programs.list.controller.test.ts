// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { announce } from '@/_core/kernel/events'
import { guardResult } from '@/_core/navigation/guard-result'
import { Programs } from '@/_core/programs/programs'
import { usePlatform } from '../../platform/for-unit-tests'
import { ProgramsListController } from './programs.list.controller'

vi.mock('@/_core/navigation/guard-result', () => ({ guardResult: vi.fn() }))

const platform = usePlatform()

it('replaces a programme that has expired while the phone slept with the new one', async () => {
  await platform.signIn()
  vi.mocked(guardResult).mockReturnValueOnce(await Programs().groupedList())
  const screen = effectScope()
  const { programs } = screen.run(ProgramsListController)!
  const tokens = () => programs.value.map(({ token }) => token)
  expect(tokens()).toContain('41-balance')

  platform.records.executions.find(({ token }) => token === '41-balance')!.token = 'new'
  announce('changes:missed')
  await expect.poll(tokens).toContain('new')
  expect(tokens()).not.toContain('41-balance')
  screen.stop()
})
