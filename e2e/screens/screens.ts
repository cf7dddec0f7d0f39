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

/** Every screen of the app, by area. Each is opened while the platform is unkind; a new one adds its row. */
export const screens = {
  // `-g courses:` runs those of one area.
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
