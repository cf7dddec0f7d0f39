import type { Feature } from './_core/feature'
import { authentication } from './_core/authentication/authentication.feature'
import { i18n } from './_core/tenant/i18n.feature'
import { chat } from './chat/chat.feature'
import { compatibility } from './compatibility/compatibility.feature'
import { course } from './course/course.feature'
import { courseClassroom } from './course-classroom/course-classroom.feature'
import { courseEnroll } from './course-enroll/course-enroll.feature'
import { dashboard } from './dashboard/dashboard.feature'
import { errors } from './errors/errors.feature'
import { events } from './events/events.feature'
import { webinars } from './webinars/webinars.feature'
import { feed } from './feed/feed.feature'
import { library } from './library/library.feature'
import { news } from './news/news.feature'
import { search } from './search/search.feature'
import { tags } from './tags/tags.feature'
import { main } from './main/main.feature'
import { network } from './network/network.feature'
import { participants } from './participants/participants.feature'
import { pages } from './pages/pages.feature'
import { programs } from './programs/programs.feature'
import { settings } from './settings/settings.feature'

/** The features of the app, in the order in which they start. */
export const features: Feature[] = [
  authentication,
  i18n,
  main,
  errors,
  chat,
  course,
  courseClassroom,
  courseEnroll,
  dashboard,
  feed,
  library,
  network,
  news,
  pages,
  participants,
  programs,
  search,
  tags,
  events,
  webinars,
  settings,
  compatibility,
]
