import { hasText } from '../http/expectations'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { isRecord } from '../kernel/fields'
import type { Course } from '../tenant/course'
import type { Hub } from '../tenant/hub'
import type { AvailableLanguage, Region } from '../tenant/tenant-scope'
import { treeFromArray } from './collection-manipulation'
import { readCourses } from './record-store/course-list'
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

export { clearRecordStore } from './record-store/resource'

/*
 * The resources of the older hub service. A name tells the address: OC_, two letters for each word
 * above, then the resource's own word.
 */

export const OC_Instance = resource('instance').of<Hub>({
  identity: ['id', 'slug'],
  skipErrors: [],
  deserialize(hubs, answer) {
    // An answer that comes late speaks of a language that the user has left.
    const isLate =
      answer.request.headers.get('X-ORVN-Language') !== tenantHeaders['X-ORVN-Language']
    if (isLate) return hubs

    // The service knows better than the address which hub, country and language these are.
    const told = (name: string) => answer.headers.get(name) ?? undefined
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': told('X-ORVN-Cavora'),
      'X-ORVN-Country': told('X-ORVN-Country'),
      'X-ORVN-Language': told('X-ORVN-Language'),
    })
    return hubs
  },
})

export const OC_IN_Region = resource('instance/region').of<Region>({
  childrenKey: 'instanceRegionId',
})

/** Bare tags, which arrive as records with the tag in `value`. */
export const OC_IN_RE_Language = resource(
  'instance/region/{instanceRegionId}/language',
).of<AvailableLanguage>({
  idAttribute: 'language',
  identity: (item) => hasText('value')(isRecord(item) ? item : { value: item }),
})

export const OC_IN_Article = resource('instance/article').of<Article>()

// Courses

export const OC_Course = resource('course').of<Course>({
  listField: 'courses',
  deserialize: readCourses,
})

/** Enrols the user, with an empty record. */
export const OC_CO_Enroll = resource('course/{courseId}/enroll').of<object>()

/** Takes the slug of the course as its id, too. */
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

// The steps of a course

/** Sent as a flat list, handed out as a tree: the steps of the top, with `children`. */
export const OC_CO_Step = resource('course/{courseId}/step').of<CourseStep>({
  childrenKey: 'courseStepId',
  deserialize: treeFromArray,
})

export const OC_CO_ST_Files = resource(
  'course/{courseId}/step/{courseStepId}/files',
).of<StepFileGroup>({ identity: isRecord })

/** Takes the answers to a survey, as a list. */
export const OC_CO_ST_Survey = resource('course/{courseId}/step/{courseStepId}/survey').of<object>({
  childrenKey: 'courseStepSurveyId',
})

export const OC_CO_ST_Topic = resource('course/{courseId}/step/{courseStepId}/topic').of<StepTopic>(
  { childrenKey: 'courseStepTopicId' },
)

/** `findAllOf` with `level` gives the replies of an argument. */
export const OC_CO_ST_TO_Argument = resource(
  'course/{courseId}/step/{courseStepId}/topic/{courseStepTopicId}/argument',
).of<TopicArgument>({ childrenKey: 'courseStepTopicArgumentId' })

export const OC_CO_ST_EX_Instance = resource(
  'course/{courseId}/step/{courseStepId}/exam/instance',
).of<ExamInstance>({ identity: ['id', 'status'], childrenKey: 'courseStepExamInstanceId' })

/**
 * An empty record hands the exam in. The answer to a question goes to an address part of its own:
 * `endpoint: 'exam/instance/submission/42'`.
 */
export const OC_CO_ST_EX_IN_Submission = resource(
  'course/{courseId}/step/{courseStepId}/exam/instance/submission',
).of<ExamAnswer>()

export const OC_CO_ST_UN_Rule = resource(
  'course/{courseId}/step/{courseStepId}/unlock/rule',
).of<StepUnlockRule>({ identity: isRecord })
