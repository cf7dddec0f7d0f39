import { h, type VNode } from 'vue'

/**
 * Wraps a table in a box that scrolls. A table can scroll by itself only as a block, which would
 * ignore its column widths.
 */
export const withTableScroll = (element: VNode) =>
  element.type === 'table' ? h('div', { class: 'table-scroll' }, [element]) : element
