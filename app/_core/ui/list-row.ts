import { defineComponent, type FunctionalComponent, h, ref } from 'vue'
import { useErrorBoundary } from '../reports/use-error-boundary'

/** Renders the row as a child component, because a component can only catch the errors of its descendants. */
const Content: FunctionalComponent = (_, { slots }) => slots.default?.()

/**
 * Wraps each row that shows a record of a service. A row that cannot be rendered is left out, and the
 * rest of the list stays: `<ListRow v-for="item in items" :key="item.id"><li>...</li></ListRow>`.
 */
export const ListRow = defineComponent((_, { slots }) => {
  const hasFailed = ref(false)
  useErrorBoundary('row', () => (hasFailed.value = true))
  return () => (hasFailed.value ? null : h(Content, null, slots))
})
