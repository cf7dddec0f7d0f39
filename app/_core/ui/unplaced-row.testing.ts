import type { RawParams } from '@uirouter/core'
import type { Component, VNodeChild } from 'vue'
import type { Mock } from 'vitest'

/** Acts as a user of the view. Controls are found by their text, label or placeholder. */
export interface User {
  tap(name: string): Promise<void>
  /** Types a text into a field, or chooses the option with this text from a select. */
  type(name: string, text: string): Promise<void>
}

type Control = { name: string } & (
  | { calls: Mock; with?: unknown[] }
  /** The state that the control opens. The test registers it if the app does not have it. */
  | { leadsTo: string; params?: RawParams }
  /** The URL outside the app that the control opens. */
  | { address: string }
  | { isDisabled: boolean }
)

export interface Row<Inputs = object> {
  view: Component
  /** What distinguishes this test case from the view's other ones. Appears in the title of the test. */
  when?: string
  inputs: Inputs
  /** The content of the view's slots. Each function gets the slot's props. */
  slots?: Record<string, (given: never) => VNodeChild>
  /** Runs before the view is created, for example to set the shared scope or to replace a service. */
  prepare?(): void
  /** Performs the user's actions before the test checks the view. */
  act?(user: User): Promise<void>
  shows: string[]
  hides?: string[]
  control?: Control
}

/**
 * Defines a test case for a view that no screen shows. A file `*.unplaced.rows.ts` beside the views
 * lists these rows, and `app/unplaced/unplaced.test.ts` runs them all:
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
