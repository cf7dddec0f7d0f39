import { ENVIRONMENT } from '../config/environment'
import { tenantHeaders } from '../http/tenant-headers'
import type { TimeExtension } from '../tenant/course'
import type { Setting } from '../tenant/settings'
import { restService } from './rest-model/model'

const hub = restService({ address: ENVIRONMENT.api.cavoraV2, headers: tenantHeaders })

export const HubsSettings = hub(
  '/hubs/{hubsSlug}/settings/{hubsSettingsType}{?fields,limit,page}',
).of<Setting>()

/** Redeems an invitation once its holder has signed in. */
export const HubsInviteCode = hub('/hubs/{hubsSlug}/invite-code/{hubsInviteCodeId}').of<{
  code: string
}>()

export const HubsCoursesSettings = hub(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/settings/{hubsCoursesSettingsType}{?fields,limit,page}',
).of<Setting>()

export const HubsCoursesTimeExtension = hub(
  '/hubs/{hubsSlug}/courses/{hubsCoursesSlug}/time-extension/{hubsCoursesTimeExtensionId}{?fields,limit,page}',
).of<TimeExtension>()
