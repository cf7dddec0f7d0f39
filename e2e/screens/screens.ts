import { authentication } from './authentication.ts'
import { chat } from './chat.ts'
import { courses } from './courses.ts'
import { events } from './events.ts'
import { introduction } from './introduction.ts'
import { landing } from './landing.ts'
import { network } from './network.ts'
import { pages } from './pages.ts'
import { participants } from './participants.ts'
import { people } from './people.ts'
import { portal } from './portal.ts'
import { programs } from './programs.ts'
import { settings } from './settings.ts'

/**
 * All screens of the app, by area. The tests open each of them while the services misbehave. Add a row for
 * each new screen.
 */
export const screens = {
  // `npx playwright test -g courses:` runs the tests of one area.
  authentication,
  chat,
  courses,
  events,
  introduction,
  landing,
  network,
  pages,
  participants,
  people,
  portal,
  programs,
  settings,
}
