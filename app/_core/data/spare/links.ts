import { camelize, reactive } from 'vue'
import type { Fields } from '../../kernel/fields'
import { pathKeys } from '../address-template'
import '../cavora-v1'
import { resources } from '../record-store/resource'
import type { Resource } from '../record-store/types'
import './course-resources'
import './hub-resources'

/*
 * Finds the parent and the children of a record among the cached records of the older hub service. No screen
 * of the app uses this at present.
 */

type AnyResource = Resource<Fields, Fields>

/**
 * The names under which `linksOf` returns related records, if they differ from the rule. By the rule, the
 * name consists of the segments of the path: "course/{courseId}/step/{courseStepId}/topic" becomes
 * "courseStepTopic".
 */
const otherNames: Record<string, string> = {
  courseArticle: 'courseArticles',
  courseArticleHome: 'courseArticlesHome',
  courseArticleNewsView: 'courseArticlesNewsView',
  courseEnroll: 'courseEnrolls',
  courseEvaluator: 'courseEvaluators',
  courseExam: 'courseExams',
  courseMobile: 'courseMobiles',
  courseStep: 'courseSteps',
  courseTheme: 'courseThemes',
  courseUser: 'courseUsers',
}

/**
 * Matches the paths of resources that have a single record per parent, such as the theme of a course. All
 * other resources have a list.
 */
const single = /\/(addLike|addUnlike|enroll|evaluation|finish|history|locked|order|theme|unlock)$/

const nameOf = ({ address }: AnyResource) =>
  camelize(address.replace(/\/{\w+}/g, '').replaceAll('/', '-'))
const parentKeyOf = ({ address }: AnyResource) => pathKeys(address).at(-1)!
const parentOf = ({ address }: AnyResource) =>
  resources.find((other) => other.address === /^(.+)\/{/.exec(address)?.[1])
const idOf = ({ options }: AnyResource, record: Fields) => record[options.idAttribute ?? 'id']

/**
 * Returns the cached records of a resource. If a record was loaded several times, returns the last version.
 */
async function cachedRecordsOf(resource: AnyResource) {
  const reads = await Promise.all(resource.cachedReads().map((read) => read.catch(() => [])))
  const byId = new Map(reads.flat().map((record) => [idOf(resource, record) ?? record, record]))
  return [...byId.values()].map((record) => reactive(record))
}

/**
 * Returns the cached parent and children of a record. Sends no requests:
 *
 *     const { course, courseStepFiles } = await linksOf(OC_CO_Step, step)
 */
export async function linksOf<T extends object>(of: Resource<T, never>, given: T) {
  const resource = of as unknown as AnyResource
  const record = given as Fields
  const links: Record<string, Fields | Fields[] | undefined> = {}

  const parent = parentOf(resource)
  if (parent) {
    const id = record[parentKeyOf(resource)]
    links[nameOf(parent)] = (await cachedRecordsOf(parent)).find(
      (above) => idOf(parent, above) === id,
    )
  }

  for (const child of resources.filter((other) => parentOf(other) === resource)) {
    const id = idOf(resource, record)
    const own = (await cachedRecordsOf(child)).filter((below) => below[parentKeyOf(child)] === id)
    links[otherNames[nameOf(child)] ?? nameOf(child)] = single.test(child.address) ? own[0] : own
  }
  return links
}
