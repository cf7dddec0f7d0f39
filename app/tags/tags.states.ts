import type { Transition } from '@uirouter/core'
import { HubsTags } from '@/_core/data/cavora-v2'
import { crumb, homeCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

const breadCrumb = [homeCrumb, crumb('TAGS', 'app.tags.list')]
const views = { 'content@app': () => import('./tags.list.mobile.vue') }

function ResolveTag(change: Transition) {
  const { hubsSlug, tagsSlug } = change.params()
  return HubsTags.get({ hubsSlug, hubsTagsSlug: tagsSlug })
}

export const tagsStates: ScreenState[] = [
  {
    name: 'app.tags',
    abstract: true,
    url: '/tags?tags&types',
    params: { tags: { array: true }, types: { array: true } },
  },
  { name: 'app.tags.list', url: '', data: { breadCrumb }, views },
  {
    name: 'app.tags.read',
    url: '/{tagsSlug:[^/]+}',
    data: { breadCrumb: [...breadCrumb, titleCrumb('app.tags.read')] },
    guards: { tag: ResolveTag },
    views,
  },
]
