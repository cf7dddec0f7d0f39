import { expect, it } from 'vitest'
import type { ProgramLog, RunningProgram } from '@/_core/data/records/program'
import { createCompletionMessage } from './programs.run.completion-message'

it.each([
  ['policy', true, 'ACCEPTED'],
  ['policy', false, 'NOT_ACCEPTED'],
  ['radio', true, 'ACCEPTED'],
  ['radio', false, 'NOT_ACCEPTED'],
  ['radio', 'n', 'COMPLETED'],
])(
  'a programme about a policy whose question (type %s) was answered with %j ends with the message %s, which later scores and texts do not change',
  (type, answer, expected) => {
    const types = [type, 'arithmetic', 'text', 'output']
    const chains = types.map((type) => ({ id: `p::${type}`, type }))
    const project = { startChainId: chains[0]!.id, nodeDataArray: chains }
    const program: RunningProgram = { token: 't', metadata: { group: 'POLICY' }, project }
    const [decision, score, reason, end] = chains.map(({ id }) => id)
    const log = (to = '', value?: boolean | string): ProgramLog => ({
      to,
      results: [{ name: to, value }],
    })

    const message = createCompletionMessage(program)
    message.recordAnswer(chains[0]!, answer)
    message.recordAnswer(chains[2]!, 'because')
    message.recordAnswer(chains[3]!, undefined)
    const logs = [log(decision, answer), log(score, !answer), log(reason, 'because'), log(end)]
    for (const { get } of [message, createCompletionMessage({ ...program, log: logs })]) {
      expect(get()).toBe(`PROGRAMS.RUN.POPUP_ALERT.PROGRAM_POLICY_${expected}`)
    }
  },
)
