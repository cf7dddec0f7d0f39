import { h, type VNode } from 'vue'

/** A wide table scrolls in a box of its own: to scroll by itself, it would have to give up its widths. */
export const withTableScroll = (element: VNode) =>
  element.type === 'table' ? h('div', { class: 'table-scroll' }, [element]) : element
