import { hasFields, hasText } from '../http/expectations'
import { avatarAddress } from '../http/file-address'
import { isRecord } from '../kernel/fields'
import type { Maybe, Optional } from '../kernel/optional'
import type { TimeExtension } from '../tenant/course'
import type { Setting } from '../tenant/settings'
import { canProceed } from './can-proceed'
import { cavora } from './cavora'
import * as Nested from './cavora-v2.nested'
import { readTags } from './read-tags'
import type { Article, HubEvent, Invitee } from './records/article'
import type { IssuedCertificate, StepCertificate } from './records/certificate'
import type { HubCourse } from './records/course-details'
import type { HubHook } from './records/hub-hook'
import type { HubTag } from './records/hub-tag'
import type { LibraryItem } from './records/library-item'
import type { MobileSettings } from './records/mobile-settings'
import type { OpenStep } from './records/open-step'
import type * as People from './records/participant'
import type { SearchResult } from './records/search-result'
import type { NetworkPermission } from './records/social-network'
import { nestedIfPresent } from './rest-model/nested-if-present'

export const TagsMethods = {
  /**
   * Turns the `tags` field of a record into a list of tag records that know their hub. Returns an empty list
   * if the field is missing.
   */
  mapTags: (tags: unknown, record: object) => HubsTags.nested(readTags(tags), record),
}

export const map = { tags: TagsMethods.mapTags }

const withAvatar = {
  profile: (profile: Maybe<People.ProfileSummary>) =>
    profile && {
      ...profile,
      avatar: avatarAddress(profile.id, { smart: true, height: 96, width: 96 }),
    },
}

export const HubsSettings = cavora(
  '/hubs/{hubsSlug}/settings/{hubsSettingsType}{?fields,limit,page}',
).of<Setting>({ identity: hasText('type') })

export const HubsMobileSettings = cavora(
  '/hubs/{hubsSlug}/mobile-settings/{hubsMobileSettingsPlatform}',
).of<MobileSettings>({ identity: isRecord })

export const HubsHooks = cavora('/hubs/{hubsSlug}/hooks/{hubsHooksId}{?limit,page}').of<HubHook>({
  identity: hasFields,
  defaults: {
    action: 'EXTERNAL_URL',
    parameters: {},
    icon: 'fa-external-link-square',
    label: null,
    order: null,
    platform: 'ALL',
    size: 'HALF',
  },
})

/** Redeems the code of an invitation, after the invited person has signed in. */
export const HubsInviteCode = cavora('/hubs/{hubsSlug}/invite-code/{hubsInviteCodeId}').of<{
  code: string
}>()

export const HubsTags = cavora('/hubs/{hubsSlug}/tags/{hubsTagsSlug}{?limit,page}').of<HubTag>()

export const HubsSearch = cavora(
  '/hubs/{hubsSlug}/search/{hubsSearchType}{?areTagsExclusive,id,limit,orderBy,page,q,tags,types}',
).of<SearchResult>({ map })

/** The news of a hub. To load a single article, pass its slug as `hubsNewsId`. */
export const HubsNews = cavora(
  '/hubs/{hubsSlug}/news/{hubsNewsId}{?excludes,limit,page}',
).of<Article>({ map: { ...map, type: () => 'NEWS' } })

/**
 * Whether an item in a response is a page. An id is not required: the service may return only the content of
 * a page that was requested by its path.
 */
const isPage = (item: unknown) => isRecord(item) && Boolean(item.id ?? item.content)

export const HubsPages = cavora(
  '/hubs/{hubsSlug}/pages/{hubsPagesId}{?excludes,limit,page,type}',
).of<Article>({ identity: isPage })

export const HubsLibraries = cavora(
  '/hubs/{hubsSlug}/libraries/{hubsLibrariesId}{?direction,limit,orderby,page,path}',
).of<LibraryItem>({ map })

/**
 * A folder of the hub's library. To load it, pass its path as `slug` and leave out `hubsLibrariesFolderSlug`.
 */
export const HubsLibrariesFolder = cavora(
  '/hubs/{hubsSlug}/libraries-folder/{hubsLibrariesFolderSlug}{?slug}',
).of<LibraryItem>({ identity: 'id', map })

/** The events of a hub. To load a single event, pass its slug as `hubsEventsId`. */
export const HubsEvents = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsId}{?excludes,limit,onlyFuture,onlyPast,page}',
).of<HubEvent>({ map: { ...map, type: () => 'EVENTS' } })

/**
 * The webinar of an event. The first request makes the service create the webinar, so a failed request is not
 * retried automatically. `query` may return no token until the webinar exists.
 */
export const HubsEventsWebinar = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsSlug}/webinar/{hubsEventsWebinarSlug}',
).of<Optional<{ webinar: string }>>({
  identity: isRecord,
  actions: { query: { hasRetry: false } },
})

export const HubsEventsInvite = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsSlug}/invite/{hubsEventsInviteSlug}',
).of<Invitee>({ identity: hasFields })

/** Short invitation URLs. `probe` succeeds if a slug is free, and `save` reserves it. */
export const HubsEventsInviteUrl = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsSlug}/invite-url/{hubsEventsInviteUrlId}',
).of<{ slug: string }>({ convertToArray: false })

export const HubsParticipantsCourses = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/courses/{hubsParticipantsCoursesSlug}{?fields,limit,page}',
).of<People.CourseEnrollment & Nested.EnrollmentLists>({
  map: {
    exams: nestedIfPresent(Nested.HubsParticipantsCoursesExams),
    permissions: nestedIfPresent(Nested.HubsParticipantsCoursesPermissions),
  },
})

export const HubsParticipants = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}{?fields,limit,page,q}',
).of<People.HubParticipant & Optional<{ courses: People.CourseEnrollment[] }>>({
  map: { ...withAvatar, courses: nestedIfPresent(HubsParticipantsCourses) },
})

export const HubsParticipantsSearch = cavora(
  '/hubs/{hubsSlug}/participants-search/{hubsParticipantsSearchType}{?q,limit,page}',
).of<People.HubParticipant>({ identity: 'id', map: withAvatar })

export const HubsParticipantsSocialnetworks = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/socialnetworks/{hubsParticipantsSocialnetworksId}{?fields,limit,page}',
).of<People.SocialEnrollment>()

/**
 * What a person may do in a social network. For the current user, pass "me" as the participant's id. If the
 * user has no permission, the request fails with a 404.
 */
export const HubsSocialNetworksParticipants = cavora(
  '/hubs/{hubsSlug}/socialnetworks/{hubsSocialnetworksId}/participants/{hubsSocialnetworksParticipantsId}{?limit,page}',
).of<NetworkPermission>({
  identity: isRecord,
  actions: { get: { hasRetry: false, isLoginRequired: false } },
})

/**
 * Options for requests that the app sends in the background for each course. The app must not count as busy
 * while they run, because buttons are blocked when it is busy.
 */
const notCountedAsBusy = { query: { ignoreHttpQueue: true } }

export const HubsCoursesSettings = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/settings/{hubsCoursesSettingsType}{?fields,limit,page}',
).of<Setting>({ identity: hasText('type'), actions: notCountedAsBusy })

export const HubsCoursesMobileSettings = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/mobile-settings/{hubsCoursesMobileSettingsPlatform}',
).of<MobileSettings>({ identity: isRecord })

export const HubsCoursesTimeExtension = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/time-extension/{hubsCoursesTimeExtensionId}{?fields,limit,page}',
).of<TimeExtension>({ identity: hasFields, actions: notCountedAsBusy })

export const HubsCourses = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}{?fields,limit,page}',
).of<HubCourse & Nested.CourseLists>({
  map: {
    ...map,
    images: nestedIfPresent(Nested.HubsCoursesImages),
    permissions: nestedIfPresent(Nested.HubsCoursesPermissions),
    reminders: nestedIfPresent(Nested.HubsCoursesReminders),
    reports: nestedIfPresent(Nested.HubsCoursesReports),
    settings: nestedIfPresent(HubsCoursesSettings),
    statistics: nestedIfPresent(Nested.HubsCoursesStatistics),
    timeExtension: nestedIfPresent(HubsCoursesTimeExtension),
  },
})

export const HubsCoursesPages = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/pages/{hubsCoursesPagesId}{?excludes,limit,page,type}',
).of<Article>({ identity: isPage })

/** The steps of a course. `get` returns a step with all its content. */
export const HubsCourseSteps = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/steps/{hubsCoursesStepsId}{?fields,limit,page}',
).of<OpenStep>({
  identity: ['id', 'type'],
  map: {
    canProceed: (_: unknown, step: OpenStep) => canProceed(step),
    isAnswered: (_: unknown, step: OpenStep) => step.type === 'SURVEY' && Boolean(step.answers),
  },
})

export const HubsCoursesLibraries = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/libraries/{hubsCoursesLibrariesId}{?direction,limit,orderby,page,path}',
).of<LibraryItem>({ map })

export const HubsCoursesStepsLibraries = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/steps/{hubsCoursesStepsId}/libraries/{hubsCoursesStepsLibrariesId}{?direction,limit,orderby,page,path}',
).of<LibraryItem>({ map })

/** The learner's certificate for a course. To issue it, save a new record without fields. */
export const HubsCoursesStepsCertificate = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/steps/{hubsCoursesStepsId}/certificate/{hubsCoursesStepsCertificateId}{?fields,limit,page}',
).of<StepCertificate>({ identity: isRecord })

/** Certificates by their identifier. Anybody may check a certificate, so the session's token is not sent. */
export const Certificates = cavora('/certificates/{certificatesIdentifier}').of<IssuedCertificate>({
  actions: { get: { hasAuthentication: false } },
})
