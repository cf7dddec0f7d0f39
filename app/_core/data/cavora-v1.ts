import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import type { Course } from '../tenant/course'
import type { Hub } from '../tenant/hub'
import type { AvailableLanguage, Region } from '../tenant/tenant-scope'
import { readCourses } from './record-store/course-list'
import { resource } from './record-store/resource'

/**
 * The resources of the older hub service. A name tells the address: OC_, two letters for each word
 * above, then the resource's own word.
 */

export const OC_Instance = resource('instance').of<Hub>({
  skipErrors: [],
  deserialize(answer, parse) {
    // The service knows better than the address which hub, country and language these are.
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': answer.headers['x-orvn-cavora'],
      'X-ORVN-Country': answer.headers['x-orvn-country'],
      'X-ORVN-Language': answer.headers['x-orvn-language'],
    })
    return parse()
  },
})

export const OC_IN_Region = resource('instance/region').of<Region>({
  childrenKey: 'instanceRegionId',
})

/** Bare tags, which arrive as records with the tag in `value`. */
export const OC_IN_RE_Language = resource(
  'instance/region/{instanceRegionId}/language',
).of<AvailableLanguage>({ idAttribute: 'language' })

/** One request for all courses, which come with what the user is in them. */
export const OC_Course = resource('course').of<Course>({ deserialize: readCourses })
