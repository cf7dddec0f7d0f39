import { treeFromArray } from '../collection-manipulation'
import { resource } from '../record-store/resource'
import type { CourseStep } from '../records/course-step'
import { plain } from './plain-resource'

/* More resources of the older hub service for courses. No screen uses them. */

export const OC_CO_Theme = plain('course/{courseId}/theme')

export const OC_CO_AR_News_View = plain('course/{courseId}/article/news-view')

export const OC_CO_AR_Home = plain('course/{courseId}/article/home')

export const OC_CO_Exam = plain('course/{courseId}/exam')

export const OC_CO_Files = plain('course/{courseId}/files')

export const OC_CO_User = plain('course/{courseId}/user')

export const OC_CO_Participants = plain('course/{courseId}/participants', {
  childrenKey: 'courseParticipantId',
})

/** The steps of a participant as a tree, like `OC_CO_Step`. */
export const OC_CO_PA_Steps = resource(
  'course/{courseId}/participants/{courseParticipantId}/steps',
).of<CourseStep>({ childrenKey: 'courseParticipantStepId', deserialize: treeFromArray })

export const OC_CO_PA_ST_Exams = plain(
  'course/{courseId}/participants/{courseParticipantId}/steps/{courseParticipantStepId}/exams',
)

export const OC_CO_PA_ST_Reads = plain(
  'course/{courseId}/participants/{courseParticipantId}/steps/{courseParticipantStepId}/reads',
)

export const OC_CO_ST_Evaluator = plain('course/{courseId}/step/{courseStepId}/evaluator')

export const OC_CO_ST_Exam = plain('course/{courseId}/step/{courseStepId}/exam')

export const OC_CO_ST_EX_IN_Evaluation = plain(
  'course/{courseId}/step/{courseStepId}/exam/instance/{courseStepExamInstanceId}/evaluation',
)

export const OC_CO_ST_EX_IN_EV_Finish = plain(
  'course/{courseId}/step/{courseStepId}/exam/instance/{courseStepExamInstanceId}/evaluation/finish',
)

export const OC_CO_ST_EX_IN_History = plain(
  'course/{courseId}/step/{courseStepId}/exam/instance/{courseStepExamInstanceId}/history',
)

export const OC_CO_ST_EX_IN_Unlock = plain(
  'course/{courseId}/step/{courseStepId}/exam/instance/{courseStepExamInstanceId}/unlock',
)

export const OC_CO_ST_Locked = plain('course/{courseId}/step/{courseStepId}/locked')

export const OC_CO_ST_Order = plain('course/{courseId}/step/{courseStepId}/order')

export const OC_CO_ST_SU_Answer = plain(
  'course/{courseId}/step/{courseStepId}/survey/{courseStepSurveyId}/answer',
)

export const OC_CO_ST_TO_AR_AddLike = plain(
  'course/{courseId}/step/{courseStepId}/topic/{courseStepTopicId}/argument/{courseStepTopicArgumentId}/addLike',
)

export const OC_CO_ST_TO_AR_AddUnlike = plain(
  'course/{courseId}/step/{courseStepId}/topic/{courseStepTopicId}/argument/{courseStepTopicArgumentId}/addUnlike',
)
