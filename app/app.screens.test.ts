// @vitest-environment jsdom
import { expect, it } from 'vitest'
import { statesBehind } from '@/_core/navigation/back-states'
import { features } from './app'

const states = features.flatMap(({ states }) => states ?? [])
const lacking = (names: string[], among: typeof states) =>
  names.filter((name) => !among.some((state) => state.name === name))

it('leads back only from and to screens that can be shown', () => {
  const named = Object.entries(statesBehind).flatMap(([screen, behind]) => [screen, ...behind])
  const placed = named.filter((name) => !name.startsWith('app.score.'))
  const screens = states.filter(({ abstract }) => !abstract)
  expect(lacking(placed, screens)).toEqual([])
})

it('names only its own states in bread crumbs', () => {
  const crumbs = states.flatMap(({ data }) => data?.breadCrumb ?? [])
  const named = crumbs.map(({ link }) => link)
  expect(lacking(named, states)).toEqual([])
})
