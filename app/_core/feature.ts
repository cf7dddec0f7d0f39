import { declareScreens } from './navigation/declare-screens'
import type { ScreenState } from './navigation/router'

/** The screens and the start-up code that a folder adds to the app. */
export interface Feature {
  states?: ScreenState[]
  /** Called once, before the first screen, to register listeners that live as long as the app. */
  run?(): void
}

/** Declares the screens of all features first, because any start-up code may open one. */
export function startFeatures(features: Feature[]) {
  for (const { states = [] } of features) declareScreens(states)
  for (const { run } of features) run?.()
}
