import { plain } from './plain-resource'

/* More resources of the older hub service, for hubs, profiles, statistics and themes. No screen uses them. */

export const OC_IN_CO_Settings = plain('instance/contact/settings')

export const OC_IN_CustomAuthorizationInfo = plain('instance/customAuthorizationInfo')

export const OC_IN_NO_Settings = plain('instance/notifications/settings')

export const OC_IN_RE_Countries = plain('instance/region/countries')

export const OC_IN_RE_CO_Used = plain('instance/region/countries/used')

export const OC_IN_RE_CO_Unused = plain('instance/region/countries/unused')

export const OC_IN_Theme = plain('instance/theme')

export const OC_IN_TranslationPercent = plain('instance/translationPercent')

export const OC_IN_User = plain('instance/user', { childrenKey: 'instanceUserId' })

export const OC_IN_US_PE_Users = plain('instance/user/{instanceUserId}/permission/users')

export const OC_IN_US_Unblock = plain('instance/user/{instanceUserId}/unblock')

export const OC_Profile = plain('profile', { childrenKey: 'profileId' })

export const OC_PR_Evaluator = plain('profile/{profileId}/evaluator')

export const OC_PR_ME_Evaluator = plain('profile/me/evaluator', {
  childrenKey: 'profileMeEvaluatorId',
})

export const OC_PR_ME_EV_Active = plain('profile/me/evaluator/{profileMeEvaluatorId}/active')

export const OC_PR_ME_Instance = plain('profile/me/instance')

export const OC_PR_ME_IN_Active = plain('profile/me/instance/active')

export const OC_PR_ME_IN_Administrator = plain('profile/me/instance/administrator')

export const OC_SA_Course = plain('statistics/course', { childrenKey: 'statisticsCourseId' })

export const OC_SA_CO_Enrollment = plain('statistics/course/{statisticsCourseId}/enrollment')

export const OC_SA_CO_ScholarsProgress = plain(
  'statistics/course/{statisticsCourseId}/scholarsProgress',
)

export const OC_SA_CO_SC_Average = plain('statistics/course/{statisticsCourseId}/score/average')

export const OC_SA_CO_Step = plain('statistics/course/{statisticsCourseId}/step', {
  childrenKey: 'statisticsCourseStepId',
})

export const OC_SA_CO_ST_SC_Average = plain(
  'statistics/course/{statisticsCourseId}/step/{statisticsCourseStepId}/score/average',
)

export const OC_SA_CO_ST_ScholarsPerDay = plain(
  'statistics/course/{statisticsCourseId}/step/{statisticsCourseStepId}/scholarsPerDay',
)

export const OC_SA_Enrollment = plain('statistics/enrollment')

export const OC_Theme = plain('theme', { childrenKey: 'themeId' })

export const OC_TH_Template = plain('theme/{themeId}/template', {
  idAttribute: 'type',
  childrenKey: 'themeTemplateId',
})

/**
 * The records below a theme's template, which are identified by their slug. Although the name of this
 * resource ends in "Slug", its URL has no segment "slug".
 */
export const OC_TH_TE_Slug = plain('theme/{themeId}/template/{themeTemplateId}', {
  idAttribute: 'slug',
})
