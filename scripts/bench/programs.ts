import { type Draft, points, project } from '../../platform/records/programs/project.ts'
import { go, tap } from './actions.ts'
import { megabytes, ms, type Scene } from './scene.ts'

const values = points('Never', 'Sometimes', 'Often', 'Always')
const radio = (key: string): Draft => ({ key, type: 'radio', labelText: `${key}: {q0}?`, values })
const radios = (name: string, length: number) =>
  Array.from({ length }, (_, at) => radio(`${name}${at}`))

const firstChoice = (key: string) => `input[name="balance::${key}"]`
const next = `document.querySelector('.run form').requestSubmit()`

/** 300 questions and a matrix. It answers a hundred, up to the 250th log. */
export const longProgram: Scene = {
  about: 'a care programme of 300 chains with 250 logs',
  slowdown: 4,
  isMember: true,
  async measure({ phone, platform: { records } }) {
    const matrix = { key: 'matrix', type: 'matrix-radio', rows: radios('row', 20) }
    const drafts = radios('q', 300).toSpliced(251, 0, matrix)
    const about = { slug: 'balance', title: 'A long one', progressBarEnabled: true }
    records.projects[0] = project(about, drafts)
    records.executions.find(({ token }) => token === '41-balance')!.log = drafts
      .slice(0, 150)
      .map(({ key }) => ({ to: `balance::${key}`, results: [{ name: key, value: 1 }] }))

    async function answer(from: number, to: number, then = `q${to}`) {
      let time = 0
      for (let at = from; at < to; at++) {
        await phone.show(tap(firstChoice(`q${at}`)), '.run :checked')
        const shown = firstChoice(at + 1 < to ? `q${at + 1}` : then)
        time = (await phone.fromAnswer('/logs', next, shown))[0]
      }
      return time
    }

    await phone.start('pages/faq', 'details')
    await phone.show(go('programs/41-balance/run'), firstChoice('q150'))
    await answer(150, 160)
    const afterTen = await phone.memory()
    const question = await answer(160, 250)
    const afterHundred = await phone.memory()
    await answer(250, 251, 'row19')
    const row = firstChoice('row10')
    return {
      'from the logs to the next question': ms(question),
      'a tick in a matrix of 20 rows': ms(await phone.show(tap(row), `${row}:checked`)),
      'more memory after 100 questions than after 10': megabytes(afterHundred - afterTen),
    }
  },
}
