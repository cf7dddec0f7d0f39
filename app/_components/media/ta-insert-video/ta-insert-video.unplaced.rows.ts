import { row } from '@/_core/ui/unplaced-row.testing'
import TaInsertVideo from './ta-insert-video.unplaced.vue'

export default [row(TaInsertVideo, { inputs: { type: 'vimeo', videoId: 55 }, shows: ['vimeo'] })]
