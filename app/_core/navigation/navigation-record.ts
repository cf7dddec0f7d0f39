import type { RawParams, StateDeclaration } from '@uirouter/core'
import { scope } from '../kernel/scope'

/** The current screen with its title, and the one before it. */
export interface NavigationRecord {
  toState: StateDeclaration
  toParams: RawParams
  fromState: StateDeclaration
  fromParams: RawParams
  /** True while a change of screens is running. */
  changing: boolean
  /** While true, signed-in users may open screens for visitors. */
  skipRedirect: boolean
  /** The entered screen's title, translated. */
  title: string
  /** The target of a page's "BACK" item. */
  back?: [name: string, params: RawParams] | false
  /** A class of the page's body for the screen, such as "state-feed-list". */
  className?: string
  /** The language in the screen's URL. It is also a class of the page's body. */
  language?: string
}

declare module '../kernel/scope' {
  interface SharedScope {
    /** Written by `follow-screens.run.ts`, except for `title`, which every screen sets. */
    state: NavigationRecord
  }
}

const createNavigationRecord = (): NavigationRecord => ({
  toState: {},
  toParams: {},
  fromState: {},
  fromParams: {},
  changing: true,
  skipRedirect: false,
  title: 'PAGE',
})

scope.state = createNavigationRecord()
