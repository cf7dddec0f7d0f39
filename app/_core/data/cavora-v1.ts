import { hasText } from '../http/expectations'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { isRecord } from '../kernel/fields'
import type { Course } from '../tenant/course'
import type { Hub } from '../tenant/hub'
import type { AvailableLanguage, Region } from '../tenant/tenant-scope'
import { treeFromArray } from './collection-manipulation'
import { prepareCourses } from './record-store/course-list'
import { resource } from './record-store/resource'
import type { Article } from './records/article'
import type {
  CourseEvaluator,
  CourseLegalSettings,
  CourseMobilePlatform,
} from './records/course-details'
import type { CourseStep, StepFileGroup } from './records/course-step'
import type { ExamAnswer, ExamInstance, StepUnlockRule } from './records/exam'
import type { StepTopic, TopicArgument } from './records/topic-argument'

export { clearRecordStore, expireRecordStore } from './record-store/resource'

/*
 * The resources of the older hub service. Each name is derived from the path: "OC_", two letters for each
 * parent segment, then the last segment. OC_CO_Step, for example, is "course/{courseId}/step".
 */

export const OC_Instance = resource('instance').of<Hub>({
  identity: ['id', 'slug'],
  skipErrors: [],
  deserialize(hubs, answer) {
    // A late response may be in a language that the user has left. Don't take over its headers.
    const isLate =
      answer.request.headers.get('X-ORVN-Language') !== tenantHeaders['X-ORVN-Language']
    if (isLate) return hubs

    // Use the hub, country and language from the response headers for later requests: the service may have
    // corrected those from the app's URL.
    const headerValue = (name: string) => answer.headers.get(name) ?? undefined
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': headerValue('X-ORVN-Cavora'),
      'X-ORVN-Country': headerValue('X-ORVN-Country'),
      'X-ORVN-Language': headerValue('X-ORVN-Language'),
    })
    return hubs
  },
})

export const OC_IN_Region = resource('instance/region').of<Region>({
  childrenKey: 'instanceRegionId',
})

/**
 * The languages of a region. The service sends plain tags such as "en", and each one becomes a record with
 * the tag in `value`.
 */
export const OC_IN_RE_Language = resource(
  'instance/region/{instanceRegionId}/language',
).of<AvailableLanguage>({
  idAttribute: 'language',
  identity: (item) => hasText('value')(isRecord(item) ? item : { value: item }),
})

export const OC_IN_Article = resource('instance/article').of<Article>()

export const OC_Course = resource('course').of<Course>({
  listField: 'courses',
  deserialize: prepareCourses,
})

/** The user's enrolment in a course. To enrol, create a record without fields. */
export const OC_CO_Enroll = resource('course/{courseId}/enroll').of<object>()

/** The pages and news of a course. Their `courseId` can be either the id or the slug of the course. */
export const OC_CO_Article = resource('course/{courseId}/article').of<Article>()

export const OC_CO_Evaluator = resource('course/{courseId}/evaluator').of<CourseEvaluator>()

export const OC_CO_Legal = resource('course/{courseId}/legal').of<CourseLegalSettings>({
  identity: isRecord,
})

export const OC_CO_Mobile = resource('course/{courseId}/mobile').of<CourseMobilePlatform>({
  idAttribute: 'platform',
  identity: 'type',
  childrenKey: 'courseMobilePlatform',
})

/**
 * The steps of a course. The service sends a flat list, which is turned into a tree: a list of the top-level
 * steps, each with its `children`.
 */
export const OC_CO_Step = resource('course/{courseId}/step').of<CourseStep>({
  childrenKey: 'courseStepId',
  deserialize: treeFromArray,
})

export const OC_CO_ST_Files = resource(
  'course/{courseId}/step/{courseStepId}/files',
).of<StepFileGroup>({ identity: isRecord })

/** The learner's answers to a survey. To submit them, create a record from the list of all answers. */
export const OC_CO_ST_Survey = resource('course/{courseId}/step/{courseStepId}/survey').of<object>({
  childrenKey: 'courseStepSurveyId',
})

export const OC_CO_ST_Topic = resource('course/{courseId}/step/{courseStepId}/topic').of<StepTopic>(
  { childrenKey: 'courseStepTopicId' },
)

/**
 * The messages on a discussion board. To load the replies to a message, call `findAllOf` with its id and the
 * parameter `level`.
 */
export const OC_CO_ST_TO_Argument = resource(
  'course/{courseId}/step/{courseStepId}/topic/{courseStepTopicId}/argument',
).of<TopicArgument>({ childrenKey: 'courseStepTopicArgumentId' })

export const OC_CO_ST_EX_Instance = resource(
  'course/{courseId}/step/{courseStepId}/exam/instance',
).of<ExamInstance>({ identity: ['id', 'status'], childrenKey: 'courseStepExamInstanceId' })

/**
 * The learner's answers in an exam. To hand in the whole exam, create a record without fields. To save the
 * answer to a single question, add its id to the endpoint: `endpoint: 'exam/instance/submission/42'`.
 */
export const OC_CO_ST_EX_IN_Submission = resource(
  'course/{courseId}/step/{courseStepId}/exam/instance/submission',
).of<ExamAnswer>()

export const OC_CO_ST_UN_Rule = resource(
  'course/{courseId}/step/{courseStepId}/unlock/rule',
).of<StepUnlockRule>({ identity: isRecord })
