import { declareScreens } from './navigation/declare-screens'
import type { ScreenState } from './navigation/router'

/** What a folder of the app adds to it. */
export interface Feature {
  states?: ScreenState[]
  /** Runs once, before the first screen: listeners that live as long as the app. */
  run?(): void
}

/** All screens are known before anything runs that may open one. */
export function startFeatures(features: Feature[]) {
  for (const { states = [] } of features) declareScreens(states)
  for (const { run } of features) run?.()
}
