import type { RawParams } from '@uirouter/core'
import type { Component, VNodeChild } from 'vue'
import type { Mock } from 'vitest'

/** Controls are named by their text, their label or their placeholder. */
export interface User {
  tap(name: string): Promise<void>
  /** Into a field; in a list of choices, the text of the one to choose. */
  type(name: string, text: string): Promise<void>
}

type Control = { name: string } & (
  | { calls: Mock; with?: unknown[] }
  /** A screen; the test declares it where the app lacks it. */
  | { leadsTo: string; params?: RawParams }
  /** A place outside the app. */
  | { address: string }
  | { isDisabled: boolean }
)

export interface Row<Inputs = object> {
  view: Component
  /** What sets it apart from the view's other rows. */
  when?: string
  inputs: Inputs
  /** Each gets what the view hands to it. */
  slots?: Record<string, (given: never) => VNodeChild>
  /** Before the view is made: the shared scope, a stand-in for a service. */
  prepare?(): void
  /** What the user does before the rest is looked at. */
  act?(user: User): Promise<void>
  shows: string[]
  hides?: string[]
  control?: Control
}

/**
 * A case of a view that no screen shows. A file `*.unplaced.rows.ts` beside the views lists them, and
 * `app/unplaced/unplaced.test.ts` runs them all:
 *
 *     const save = vi.fn()
 *     export default [
 *       row(ScoreForm, {
 *         inputs: { vm: { points: 3, save } },
 *         shows: ['3 points'],
 *         hides: ['No results'],
 *         control: { name: 'Save', calls: save, with: [3] },
 *       }),
 *     ]
 */
export const row = <Inputs extends object>(
  view: Component & (new () => { $props: Inputs }),
  rest: Omit<Row<NoInfer<Inputs>>, 'view'>,
): Row => ({ view, ...rest })
