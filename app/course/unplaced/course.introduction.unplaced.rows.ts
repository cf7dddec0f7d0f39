import { vi } from 'vitest'
import { OC_CO_Step } from '@/_core/data/cavora-v1'
import { HubsEvents, HubsNews } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { row } from '@/_core/ui/unplaced-row.testing'
import Events from './course.introduction.events.mobile.unplaced.vue'
import Frame from './course.introduction.mobile.unplaced.vue'
import News from './course.introduction.news.mobile.unplaced.vue'
import Steps from './course.introduction.steps.mobile.unplaced.vue'

const record = (type: string, title: string) =>
  ({ id: 1, slug: 'one', type, content: { title }, children: [] }) as never

function prepare() {
  Object.assign(scope, { hub: { slug: 'demo' }, course: { id: 12, slug: 'first-aid' } })
  vi.spyOn(OC_CO_Step, 'findAll').mockResolvedValue([record('CONTENT', 'Stay calm')])
  vi.spyOn(HubsNews, 'query').mockResolvedValue([record('NEWS', 'New dates')] as never)
  vi.spyOn(HubsEvents, 'query').mockResolvedValue([record('EVENT', 'Open day')] as never)
}

export default [
  row(Frame, {
    inputs: {},
    shows: ['Introduction', 'Welcome', 'News', 'Events'],
    control: { name: 'Steps', leadsTo: 'app.course.introduction.steps' },
  }),
  row(Steps, { inputs: {}, prepare, shows: ['Steps', 'Stay calm'] }),
  row(News, { inputs: {}, prepare, shows: ['News', 'New dates'] }),
  row(Events, { inputs: {}, prepare, shows: ['Events', 'Open day'] }),
]
