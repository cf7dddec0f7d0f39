import { hasFields } from '../../http/expectations'
import { isRecord } from '../../kernel/fields'
import type { Optional } from '../../kernel/optional'
import { cavora } from '../cavora'
import { map } from '../cavora-v2'
import type { Article, HubEvent, Invitee } from '../records/article'

/*
 * Models for the news and events of a single course. They work like those of the hub, but no screen uses
 * them.
 */

export const HubsCoursesNews = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/news/{hubsCoursesNewsId}{?excludes,limit,page}',
).of<Article>({ map })

export const HubsCoursesEvents = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/events/{hubsCoursesEventsId}{?limit,page,excludes}',
).of<HubEvent>({ map })

export const HubsCoursesEventsWebinar = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/events/{hubsCoursesEventsSlug}/webinar/{hubsCoursesEventsWebinarSlug}',
).of<Optional<{ webinar: string }>>({ identity: isRecord })

export const HubsCoursesEventsInvite = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/events/{hubsCoursesEventsSlug}/invite/{hubsCoursesEventsInviteSlug}',
).of<Invitee>({ identity: hasFields })

export const HubsCoursesEventsInviteUrl = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/events/{hubsCoursesEventsSlug}/invite-url/{hubsCoursesEventsInviteUrlId}',
).of<{ slug: string }>({ convertToArray: false })
