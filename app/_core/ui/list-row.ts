import { defineComponent, type FunctionalComponent, h, ref } from 'vue'
import { containFaults } from '../reports/contain-faults'

/** A component of its own, since only what fails below one can be caught by it. */
const Content: FunctionalComponent = (_, { slots }) => slots.default?.()

/**
 * Stands around each row that shows a record of a service. One that cannot be drawn drops out, and
 * the list goes on: `<ListRow v-for="item in items" :key="item.id"><li>...</li></ListRow>`.
 */
export const ListRow = defineComponent((_, { slots }) => {
  const hasFailed = ref(false)
  containFaults('row', () => (hasFailed.value = true))
  return () => (hasFailed.value ? null : h(Content, null, slots))
})
