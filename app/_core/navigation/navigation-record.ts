import type { RawParams, StateDeclaration } from '@uirouter/core'
import { scope } from '../kernel/scope'

/** Where the user is, where they came from, and what the screen is called. */
export interface NavigationRecord {
  toState: StateDeclaration
  toParams: RawParams
  fromState: StateDeclaration
  fromParams: RawParams
  /** From the start of a change of screens until it has ended. */
  changing: boolean
  /** While true, nobody is sent elsewhere because of who they are. */
  skipRedirect: boolean
  /** The entered screen's title, translated. */
  title: string
  /** Where the "BACK" item of a page leads. */
  back?: [name: string, params: RawParams] | false
  /** A class of the page's body for the screen, such as "state-feed-list". */
  className?: string
  /** The language of the screen's address; a class of the body too. */
  language?: string
}

declare module '../kernel/scope' {
  interface SharedScope {
    /** Written by the screen-state machine; `title` by every screen. */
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
