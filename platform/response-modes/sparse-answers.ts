import type * as SignIn from '../../app/_core/authentication/authorization-records.ts'
import type { HubEvent, Invitee } from '../../app/_core/data/records/article.ts'
import type {
  IssuedCertificate,
  StepCertificate,
} from '../../app/_core/data/records/certificate.ts'
import type * as Details from '../../app/_core/data/records/course-details.ts'
import type { CourseStep, StepFileGroup } from '../../app/_core/data/records/course-step.ts'
import type { StepUnlockRule } from '../../app/_core/data/records/exam.ts'
import type { FileRecord } from '../../app/_core/data/records/file-record.ts'
import type { HubHook } from '../../app/_core/data/records/hub-hook.ts'
import type { MobileSettings } from '../../app/_core/data/records/mobile-settings.ts'
import type { NotificationSubscription } from '../../app/_core/data/records/notification-subscription.ts'
import type {
  CourseEnrollment,
  SocialEnrollment,
} from '../../app/_core/data/records/participant.ts'
import type { SearchResult } from '../../app/_core/data/records/search-result.ts'
import type { SentContact, NetworkPermission } from '../../app/_core/data/records/social-network.ts'
import type { VideoSubtitle } from '../../app/_core/data/records/video-subtitle.ts'
import type { TranslationLanguage } from '../../app/_core/i18n/language-list.ts'
import { isRecord } from '../../app/_core/kernel/fields.ts'
import type { UserProfile } from '../../app/_core/profile/profile.ts'
import type { ProfileContact } from '../../app/_core/profile/profile-contacts.ts'
import type { SessionToken } from '../../app/_core/session/session-token.ts'
import type { SentCourse, TimeExtension } from '../../app/_core/tenant/course.ts'
import type { Hub } from '../../app/_core/tenant/hub.ts'
import type { Setting } from '../../app/_core/tenant/settings.ts'
import type { Region } from '../../app/_core/tenant/tenant-scope.ts'
import { required, type AnyShape, type Shape } from './shape.ts'
import { programShapes } from './sparse-programs.ts'
import * as records from './sparse-records.ts'
import { webinarShapes } from './sparse-webinars.ts'

const { article, id, libraryItem, tag } = records

const of = <T>(shape: Shape<T>) => shape
/** Returns the required fields of a response that contains a list of records and its length. */
const envelope = (name: string, shape: AnyShape): AnyShape => ({
  [name]: required(shape),
  total: true,
  numberOfPages: true,
})

const courseV1 = '/qln/v1/course/:course'
const stepV1 = `${courseV1}/step/:step`
const hub = '/qln/v2/hubs/:hub'
const course = `${hub}/courses/:course`

const evaluator = of<Details.CourseEvaluator>({
  id: true,
  course: { id: true, slug: true },
  profile: id,
})

/**
 * The required fields of each response by URL, or of each record if the response is a list. If
 * `platform.responseMode` is 'sparse', the platform removes all other fields. The first matching pattern
 * counts. "whole" stands for responses without optional fields, and for those that the app does not read. If
 * the records of a list have no required fields, one is named nevertheless, because empty records would be
 * invalid.
 */
export const answerShapes: Record<string, AnyShape | ((body: unknown) => AnyShape) | 'whole'> = {
  '/authorization/v1/oauth/itsme': of<SignIn.ItsmeUserInfo>({}),
  '/authorization/v1/oauth/password_validator': of<SignIn.PasswordScore>({ valid: true }),
  '/authorization/v1/oauth/:grant': of<SessionToken>({ access_token: true }),
  '/authorization/v1/actuator/health': 'whole',
  '/authorization/v1/profile/password/:step': 'whole',

  '/cavora-mobile/language': envelope('languages', of<TranslationLanguage>({ tag: true })),
  '/cavora-mobile/PRODUCTION/:tag/:hubKey?': 'whole',

  ...programShapes,

  '/files/v2/issue-upload-signature': 'whole',
  '/files/v2/files/:id/subtitles': of<VideoSubtitle>({ url: true }),
  '/files/:version/:id': of<FileRecord>(id),

  '/s/:to': 'whole',

  '/not/v2/settings': of<NotificationSubscription>({ type: true }),

  '/profile/v2/locations/country': of<SignIn.LocationCountry>({ isoCode: true, phoneCode: true }),
  '/profile/v2/locations/timezone': { key: true },
  '/profile/v2': 'whole',
  '/profile/v2/persons': of<SignIn.CreatedPerson>({}),
  '/profile/v3': of<UserProfile>(id),
  '/profile/v3/exists': 'whole',
  '/profile/v3/contacts': of<ProfileContact>({ type: true }),
  '/profile/v3/contacts/:id/:action?': 'whole',
  '/profile/v3/me/:picture': 'whole',
  '/profile/v3/profiles/:id?': of<UserProfile>(id),
  '/profile/v3/:id': of<UserProfile>(id),
  '/profile/v3/profiles/:person/followers': of<SentContact>(id),
  '/profile/v3/profiles/:person/following': of<SentContact>(id),

  '/qln/v1/instance': of<Hub>({ id: true, slug: true, role: id }),
  '/qln/v1/instance/article/:slug?': article,
  '/qln/v1/instance/region': of<Region>(id),
  '/qln/v1/instance/region/public/language': 'whole',
  '/qln/v1/course': envelope('courses', of<SentCourse>({ id: true, slug: true })),
  [`${courseV1}/article/:slug?`]: article,
  [`${courseV1}/enroll`]: 'whole',
  [`${courseV1}/evaluator`]: envelope('evaluators', evaluator),
  [`${courseV1}/evaluator/:id`]: evaluator,
  [`${courseV1}/legal`]: of<Details.CourseLegalSettings>({}),
  [`${courseV1}/mobile`]: of<Details.CourseMobilePlatform>({ type: true }),
  [`${courseV1}/step/:step?`]: of<Omit<CourseStep, 'children'>>({ id: true, type: true }),
  [`${stepV1}/exam/instance/submission/:question`]: records.examAnswer,
  [`${stepV1}/exam/instance/:id`]: records.attempt,
  [`${stepV1}/files`]: of<StepFileGroup>({ steps: id }),
  [`${stepV1}/survey`]: 'whole',
  [`${stepV1}/topic/:topic/argument/:id?`]: records.argument,
  [`${stepV1}/unlock/rule`]: of<StepUnlockRule>({ lockedSteps: id }),

  '/qln/v2/certificates/:identifier': of<IssuedCertificate>({
    identifier: true,
    step: id,
    course: { slug: true },
    hub: { slug: true },
  }),
  [`${hub}/courses`]: records.hubCourse,
  [`${hub}/events/:event?`]: of<HubEvent>({
    ...article,
    location: { latitude: true, longitude: true },
  }),
  [`${hub}/events/:event/invite`]: of<Invitee>({ joinUrl: true }),
  [`${hub}/events/:event/invite-url/:slug?`]: 'whole',
  [`${hub}/events/:event/webinar`]: {},
  [`${hub}/hooks`]: { ...of<HubHook>({}), icon: true },
  [`${hub}/invite-code`]: 'whole',
  [`${hub}/libraries/:item?`]: libraryItem,
  [`${hub}/libraries-folder`]: libraryItem,
  [`${hub}/mobile-settings/:platform`]: of<MobileSettings>({}),
  [`${hub}/news/:news?`]: article,
  [`${hub}/pages/:page?`]: article,
  [`${hub}/participants/:person?`]: records.participant,
  [`${hub}/participants/:person/courses/:course?`]: of<CourseEnrollment>({
    slug: true,
    course: records.hubCourse,
  }),
  [`${hub}/participants/:person/socialnetworks/:network?`]: of<SocialEnrollment>({
    id: true,
    instanceId: true,
    network: records.network,
  }),
  [`${hub}/participants-search`]: records.participant,
  [`${hub}/search`]: of<SearchResult>({
    id: true,
    type: true,
    tags: tag,
    content: { images: id },
    course: { slug: true },
  }),
  [`${hub}/settings`]: of<Setting>({ type: true }),
  [`${hub}/socialnetworks`]: records.network,
  [`${hub}/socialnetworks/:network/participants/me`]: of<NetworkPermission>({ role: id }),
  [`${hub}/tags/:tag?`]: tag,
  [`${course}/libraries`]: libraryItem,
  [`${course}/mobile-settings/:platform`]: of<MobileSettings>({}),
  [`${course}/pages/:page?`]: article,
  [`${course}/settings`]: of<Setting>({ type: true }),
  // The required fields of a step depend on its type: surveys and exams have different questions. All other
  // steps have fewer fields than an exam, so its shape suits them too.
  [`${course}/steps/:step`]: (step) =>
    isRecord(step) && step.type === 'SURVEY' ? records.surveyStep : records.examStep,
  [`${course}/steps/:step/certificate`]: of<StepCertificate>({}),
  [`${course}/steps/:step/libraries`]: libraryItem,
  [`${course}/time-extension`]: { ...of<TimeExtension>({}), status: true },

  '/social/v1/instances/:instance/hashtags': 'whole',
  '/social/v1/instances/:instance/participants/me': {},
  '/social/v1/instances/:instance/threads/:thread/reactions/like': 'whole',
  '/social/v1/instances/threads': records.entry,
  '/social/v1/instances/:instance/search': records.entry,
  '/social/v1/instances/:instance/threads/:thread?': records.entry,
  '/social/v1/instances/:instance/threads/:thread/:answers/:comment?': records.entry,
  '/social/v1/instances/:instance/:group/:id/threads': records.entry,
  '/social/v1/participants/:person/threads': records.entry,
  ...webinarShapes,
  '/social/ws/info': 'whole',
}
