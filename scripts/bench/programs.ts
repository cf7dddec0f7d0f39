import { type Draft, points, project } from '../../platform/records/programs/project.ts'
import { go, tap } from './actions.ts'
import { forMemory, megabytes, ms, type Scene, type Stage } from './scene.ts'

const values = points('Never', 'Sometimes', 'Often', 'Always')
const radio = (key: string): Draft => ({ key, type: 'radio', labelText: `${key}: {q0}?`, values })
const radios = (name: string, length: number) =>
  Array.from({ length }, (_, at) => radio(`${name}${at}`))

const firstChoice = (key: string) => `input[name="balance::${key}"]`
const next = `document.querySelector('.run form').requestSubmit()`

/**
 * Opens a care programme of 300 questions, of which the first `logs` have an answer. The question `q250` is
 * followed by a matrix, which has many rows.
 */
async function resume({ phone, platform: { records } }: Stage, logs: number) {
  const matrix = { key: 'matrix', type: 'matrix-radio', rows: radios('row', 20) }
  const drafts = radios('q', 300).toSpliced(251, 0, matrix)
  const about = { slug: 'balance', title: 'A long one', progressBarEnabled: true }
  records.projects[0] = project(about, drafts)
  records.executions.find(({ token }) => token === '41-balance')!.log = drafts
    .slice(0, logs)
    .map(({ key }) => ({ to: `balance::${key}`, results: [{ name: key, value: 1 }] }))
  await phone.open('pages/faq', 'details')
  await phone.show(go('programs/41-balance/run'), firstChoice(`q${logs}`))
}

/**
 * Answers a question of a care programme. Returns the time in ms from the service's response until the next
 * question is visible.
 */
async function answer({ phone }: Stage, question: number, then = `q${question + 1}`) {
  await phone.show(tap(firstChoice(`q${question}`)), '.run :checked')
  // Wait for two requests with the same URL: the first one saves the answer, and the second one reads all
  // answers.
  const [time] = await phone.fromAnswer(['/logs', '/logs'], next, firstChoice(then))
  return time
}

export const programScenes: Record<string, Scene> = {
  'long-program': {
    about: 'a care programme of 300 chains with 250 logs',
    slowdown: 4,
    isMember: true,
    async measure(stage) {
      await resume(stage, 249)
      const question = await answer(stage, 249)
      await answer(stage, 250, 'row19')
      const row = firstChoice('row10')
      return {
        'from the logs to the next question': ms(question),
        'a tick in a matrix of 20 rows': ms(await stage.phone.show(tap(row), `${row}:checked`)),
      }
    },
  },

  'many-questions': {
    about: 'a hundred questions of that programme',
    ...forMemory,
    isMember: true,
    async measure(stage) {
      await resume(stage, 150)
      for (let at = 150; at < 160; at++) await answer(stage, at)
      const afterTen = await stage.phone.memory()
      for (let at = 160; at < 250; at++) await answer(stage, at)
      return { 'more memory than after ten': megabytes((await stage.phone.memory()) - afterTen) }
    },
  },
}
