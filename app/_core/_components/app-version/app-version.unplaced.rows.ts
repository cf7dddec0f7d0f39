import { row } from '../../ui/unplaced-row.testing'
import AppVersion from './app-version.mobile.unplaced.vue'

export default [row(AppVersion, { inputs: { version: '2.25.0' }, shows: ['Cavora', '2.25.0'] })]
