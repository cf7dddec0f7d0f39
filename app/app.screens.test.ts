// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { statesBehind } from '@/_core/navigation/back-states'
import { features } from './app'

const states = features.flatMap(({ states }) => states ?? [])
const findMissing = (names: string[], among: typeof states) =>
  names.filter((name) => !among.some((state) => state.name === name))

it('the rules for the back button name only screens that exist', () => {
  const named = Object.entries(statesBehind).flatMap(([screen, behind]) => [screen, ...behind])
  const placed = named.filter((name) => !name.startsWith('app.score.'))
  const screens = states.filter(({ abstract }) => !abstract)
  expect(findMissing(placed, screens)).toEqual([])
})

it('all breadcrumbs link to states that exist', () => {
  const crumbs = states.flatMap(({ data }) => data?.breadCrumb ?? [])
  const named = crumbs.map(({ link }) => link)
  expect(findMissing(named, states)).toEqual([])
})
