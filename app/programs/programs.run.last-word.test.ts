import { expect, it } from 'vitest'
import type { RunningProgram } from '@/_core/data/records/program'
import { createLastWord } from './programs.run.last-word'

it.each([
  ['policy', true, 'ACCEPTED'],
  ['policy', false, 'NOT_ACCEPTED'],
  ['radio', 'yes', 'ACCEPTED'],
  ['radio', false, 'NOT_ACCEPTED'],
])('takes %s with %j for the decision, and no text that follows it', (type, answer, expected) => {
  const chains = [type, 'output'].map((type) => ({ id: `p::${type}`, type }))
  const project = { startChainId: chains[0]!.id, nodeDataArray: chains }
  const program: RunningProgram = { token: 't', metadata: { group: 'POLICY' }, project }
  const lastWord = createLastWord(program)
  lastWord.hear(chains[0]!, answer)
  lastWord.hear(chains[1]!, undefined)
  expect(lastWord.get()).toBe(`PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_${expected}`)
})
