/** Programmes in a line that nobody has thought of, and what somebody might answer to them. */
import type { Values } from '../../../platform/records/programs/project'
import { parse, play } from './words.testing'

/** Gives a number below the limit: for one seed, always the same ones. */
export function createDice(seed: number) {
  let state = seed
  return (limit: number) => {
    state = (state * 48271) % 2147483647
    return state % limit
  }
}
type Dice = ReturnType<typeof createDice>

export const pick = <T>(dice: Dice, from: T[]) => from[dice(from.length)]!

/**
 * Its branches lead on, whatever they hang on; or some lead back, and hang on what lies before them. Or it
 * begins with a question that is asked again and again, until somebody says that there is "no" other.
 */
export function invent(dice: Dice) {
  const signs = [...'abcdefghyz'].map((key) =>
    /[ayz]/.test(key) ? '' : pick(dice, ['', '', '=', '?']),
  )
  const keys = (from: number, to: number, wanted = /^=?$/) =>
    [...'abcdefghyz'].filter((_, at) => at >= from && at < to && wanted.test(signs[at]!))
  const hasCircles = dice(3) === 0

  const words = [...'abcdefghyz'].map((key, at) => {
    if (signs[at] === '') return key
    if (signs[at] === '=') return `${key}=a+${pick(dice, keys(0, at))}`
    const reason = pick(dice, keys(0, hasCircles ? at : 9))
    const leadsBack = hasCircles && dice(2) === 0
    const sign = pick(dice, ['?', '@'])
    return `${reason}${sign}${pick(dice, leadsBack ? keys(0, at, /^$/) : keys(at + 1, 10))}`
  })
  if (!hasCircles && dice(2) === 0)
    words.splice(0, 1, 'no', `no?${words[1]!.split('=')[0]}`, 'a', 'a?no')
  return [...new Set(words)].join(' ')
}

/** Answers the open question, or another one on the way to it; the last one stays open. */
export function* wander(dice: Dice, programme: string, logged: () => Values) {
  for (let step = 0; step < 10; step++) {
    const { questions } = play(parse(programme), logged())
    const key = pick(dice, dice(3) > 0 ? questions.slice(-1) : questions)
    if (key !== 'z') yield `${key}${dice(3)}`
  }
}
