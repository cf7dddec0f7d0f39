import { row } from '@/_core/ui/unplaced-row.testing'
import Hashtags from './social-message.HASHTAG.unplaced.vue'
import Mentions from './social-message.MENTION.unplaced.vue'

export default [
  row(Hashtags, { inputs: { items: [{ tag: 'tricks', total: 12 }] }, shows: ['tricks', '12'] }),
  row(Mentions, {
    inputs: { items: [{ id: 44, name: 'Ingrid Maesen', statistics: [] }] },
    shows: ['Ingrid Maesen'],
  }),
]
