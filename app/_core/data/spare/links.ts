import { camelize, reactive } from 'vue'
import type { Fields } from '../../kernel/fields'
import { pathKeys } from '../address-template'
import '../cavora-v1'
import { resources } from '../record-store/resource'
import type { Resource } from '../record-store/types'
import './course-resources'
import './hub-resources'

/* Which kept records belong to each other. The addresses tell it; no screen asks. */

type AnyResource = Resource<Fields, Fields>

/** A link is named by the words of its address, "courseStepTopic", except for these. */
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

/** Of what ends so, a record has one below it; of all others a list. */
const single = /\/(addLike|addUnlike|enroll|evaluation|finish|history|locked|order|theme|unlock)$/

const nameOf = ({ address }: AnyResource) =>
  camelize(address.replace(/\/{\w+}/g, '').replaceAll('/', '-'))
const parentKeyOf = ({ address }: AnyResource) => pathKeys(address).at(-1)!
const parentOf = ({ address }: AnyResource) =>
  resources.find((other) => other.address === /^(.+)\/{/.exec(address)?.[1])
const idOf = ({ options }: AnyResource, record: Fields) => record[options.idAttribute ?? 'id']

/** Each once, as it was read last. */
async function keptOf(resource: AnyResource) {
  const reads = await Promise.all(resource.keptReads().map((read) => read.catch(() => [])))
  const byId = new Map(reads.flat().map((record) => [idOf(resource, record) ?? record, record]))
  return [...byId.values()].map((record) => reactive(record))
}

/**
 * What the store keeps above and below a record; nothing is asked for:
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
    links[nameOf(parent)] = (await keptOf(parent)).find((above) => idOf(parent, above) === id)
  }

  for (const child of resources.filter((other) => parentOf(other) === resource)) {
    const id = idOf(resource, record)
    const own = (await keptOf(child)).filter((below) => below[parentKeyOf(child)] === id)
    links[otherNames[nameOf(child)] ?? nameOf(child)] = single.test(child.address) ? own[0] : own
  }
  return links
}
