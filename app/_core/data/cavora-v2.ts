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
import { whereSent } from './rest-model/where-sent'

export const TagsMethods = {
  /** Tags know their hub, and a record without any has an empty list. */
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

// Of a hub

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

/** Redeems an invitation once its holder has signed in. */
export const HubsInviteCode = cavora('/hubs/{hubsSlug}/invite-code/{hubsInviteCodeId}').of<{
  code: string
}>()

// What a hub has written and collected

export const HubsTags = cavora('/hubs/{hubsSlug}/tags/{hubsTagsSlug}{?limit,page}').of<HubTag>()

export const HubsSearch = cavora(
  '/hubs/{hubsSlug}/search/{hubsSearchType}{?areTagsExclusive,id,limit,orderBy,page,q,tags,types}',
).of<SearchResult>({ map })

/** A single one is asked for by its slug. */
export const HubsNews = cavora(
  '/hubs/{hubsSlug}/news/{hubsNewsId}{?excludes,limit,page}',
).of<Article>({ map: { ...map, type: () => 'NEWS' } })

/** A single one is asked for by its path, and may say no more than what stands on it. */
const isPage = (item: unknown) => isRecord(item) && Boolean(item.id ?? item.content)

export const HubsPages = cavora(
  '/hubs/{hubsSlug}/pages/{hubsPagesId}{?excludes,limit,page,type}',
).of<Article>({ identity: isPage })

export const HubsLibraries = cavora(
  '/hubs/{hubsSlug}/libraries/{hubsLibrariesId}{?direction,limit,orderby,page,path}',
).of<LibraryItem>({ map })

/** Has no keys: a folder is asked for by its path, in `slug`. */
export const HubsLibrariesFolder = cavora(
  '/hubs/{hubsSlug}/libraries-folder/{hubsLibrariesFolderSlug}{?slug}',
).of<LibraryItem>({ identity: 'id', map })

// Events

/** A single one is asked for by its slug. */
export const HubsEvents = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsId}{?excludes,limit,onlyFuture,onlyPast,page}',
).of<HubEvent>({ map: { ...map, type: () => 'EVENTS' } })

/**
 * Asked for, the service makes the webinar, so nothing asks for it twice unseen. Until its token is there,
 * `query` may be empty.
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

/** Short invitation addresses: `probe` succeeds while the slug is free, and `save` takes it. */
export const HubsEventsInviteUrl = cavora(
  '/hubs/{hubsSlug}/events/{hubsEventsSlug}/invite-url/{hubsEventsInviteUrlId}',
).of<{ slug: string }>({ convertToArray: false })

// People

export const HubsParticipantsCourses = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/courses/{hubsParticipantsCoursesSlug}{?fields,limit,page}',
).of<People.CourseEnrollment & Nested.EnrollmentLists>({
  map: {
    exams: whereSent(Nested.HubsParticipantsCoursesExams),
    permissions: whereSent(Nested.HubsParticipantsCoursesPermissions),
  },
})

export const HubsParticipants = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}{?fields,limit,page,q}',
).of<People.HubParticipant & Optional<{ courses: People.CourseEnrollment[] }>>({
  map: { ...withAvatar, courses: whereSent(HubsParticipantsCourses) },
})

export const HubsParticipantsSearch = cavora(
  '/hubs/{hubsSlug}/participants-search/{hubsParticipantsSearchType}{?q,limit,page}',
).of<People.HubParticipant>({ identity: 'id', map: withAvatar })

export const HubsParticipantsSocialnetworks = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/socialnetworks/{hubsParticipantsSocialnetworksId}{?fields,limit,page}',
).of<People.SocialEnrollment>()

/** The user's own permission has the key "me"; a 404 means none. */
export const HubsSocialNetworksParticipants = cavora(
  '/hubs/{hubsSlug}/socialnetworks/{hubsSocialnetworksId}/participants/{hubsSocialnetworksParticipantsId}{?limit,page}',
).of<NetworkPermission>({
  identity: isRecord,
  actions: { get: { hasRetry: false, isLoginRequired: false } },
})

// Of a course

/** Every course is asked by itself, until it tells: that keeps nobody from tapping a button. */
const unseen = { query: { ignoreHttpQueue: true } }

export const HubsCoursesSettings = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/settings/{hubsCoursesSettingsType}{?fields,limit,page}',
).of<Setting>({ identity: hasText('type'), actions: unseen })

export const HubsCoursesMobileSettings = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/mobile-settings/{hubsCoursesMobileSettingsPlatform}',
).of<MobileSettings>({ identity: isRecord })

export const HubsCoursesTimeExtension = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/time-extension/{hubsCoursesTimeExtensionId}{?fields,limit,page}',
).of<TimeExtension>({ identity: hasFields, actions: unseen })

export const HubsCourses = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}{?fields,limit,page}',
).of<HubCourse & Nested.CourseLists>({
  map: {
    ...map,
    images: whereSent(Nested.HubsCoursesImages),
    permissions: whereSent(Nested.HubsCoursesPermissions),
    reminders: whereSent(Nested.HubsCoursesReminders),
    reports: whereSent(Nested.HubsCoursesReports),
    settings: whereSent(HubsCoursesSettings),
    statistics: whereSent(Nested.HubsCoursesStatistics),
    timeExtension: whereSent(HubsCoursesTimeExtension),
  },
})

export const HubsCoursesPages = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/pages/{hubsCoursesPagesId}{?excludes,limit,page,type}',
).of<Article>({ identity: isPage })

/** A single one brings all that it holds. */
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

/** A new one needs no fields: saving it issues the certificate. */
export const HubsCoursesStepsCertificate = cavora(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/steps/{hubsCoursesStepsId}/certificate/{hubsCoursesStepsCertificateId}{?fields,limit,page}',
).of<StepCertificate>({ identity: isRecord })

/** Everybody may check a certificate. */
export const Certificates = cavora('/certificates/{certificatesIdentifier}').of<IssuedCertificate>({
  actions: { get: { hasAuthentication: false } },
})
