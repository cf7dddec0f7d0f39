import type { Fields } from '../../kernel/fields'
import { withCanAccess } from '../can-access'
import { cavora } from '../cavora'
import { HubsCourses, HubsParticipants, HubsSettings } from '../cavora-v2'
import type { RolePermission } from '../records/course-administration'
import { nestedIfPresent } from '../rest-model/nested-if-present'

/* Models of the hub service for the administration of a hub. No screen uses them. */

export const HubsStatistics = cavora(
  '/hubs/{hubsSlug}/statistics/{hubsStatisticsTopic}{?fields,limit,page,from,to}',
).of<Fields>()

export const HubsPermissions = cavora(
  '/hubs/{hubsSlug}/permissions/{hubsPermissionsRole}{?fields,limit,page}',
)
  .of<RolePermission>()
  .with(withCanAccess)

export const HubsIntegrations = cavora(
  '/hubs/{hubsSlug}/integrations/{hubsIntegrationsType}{?fields,limit,page}',
).of<Fields>()

export const HubsImages = cavora(
  '/hubs/{hubsSlug}/images/{hubsImagesType}{?fields,limit,page}',
).of<Fields>()

export const Hubs = cavora('/hubs/{hubsSlug}{?fields,limit,page}').of<Fields>({
  map: {
    courses: nestedIfPresent(HubsCourses),
    images: nestedIfPresent(HubsImages),
    integrations: nestedIfPresent(HubsIntegrations),
    participants: nestedIfPresent(HubsParticipants),
    permissions: nestedIfPresent(HubsPermissions),
    settings: nestedIfPresent(HubsSettings),
    statistics: nestedIfPresent(HubsStatistics),
  },
})

export const HubsRoles = cavora('/hubs/{hubsSlug}/roles/{hubsRolesId}{?limit,page}').of<Fields>()

export const HubsReportsExports = cavora(
  '/hubs/{hubsSlug}/reports/{hubsReportsTopic}/exports/{hubsReportsExportsId}{?fields,limit,page,country,from,to}',
).of<Fields>()

export const HubsPortfolio = cavora(
  '/hubs/{hubsSlug}/portfolio/{hubsPortfolioId}{?fields,limit,page}',
).of<Fields>()

export const HubsParticipantsPortfolio = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/portfolio/{hubsParticipantsPortfolioId}{?fields,limit,page}',
).of<Fields>()

export const HubsParticipantsCoursesStatistics = cavora(
  '/hubs/{hubsSlug}/participants/{hubsParticipantsId}/courses/{hubsParticipantsCoursesSlug}/statistics/{hubsParticipantsCoursesStatisticsType}{?fields,limit,page,status,type}',
).of<Fields>()

export const HubEvaluations = cavora(
  '/hubs/{hubsSlug}/evaluations/{hubsEvaluationsId}{?limit,page,status}',
).of<Fields>()

export const HubsCustomEmailTemplates = cavora(
  '/hubs/{hubsSlug}/custom-email-templates/{hubsCustomEmailTemplatesType}{?fields,limit,page}',
).of<Fields>()
