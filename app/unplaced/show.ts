/**
 * A page for developers that shows the views that no screen uses, with the inputs from their tests. It is not
 * part of any build.
 */
import { createApp, h } from 'vue'
import NavigationFrame from '@/_core/_components/navigation-frame/navigation-frame.vue'
import { loadEnglish, loadMoreEnglish } from '@/_core/i18n/english'
import { scope } from '@/_core/kernel/scope'
import AppLayers from '@/_core/ui/app-layers.vue'
import { applyTheme } from '@/_core/ui/theme'
import type { Row } from '@/_core/ui/unplaced-row.testing'
import { rows } from './tables.testing'
import ViewList from './view-list.vue'
import '@/_core/ui/kit'
import '../../styles'

/**
 * Returns the name under which the list shows a view and its test case, such as "chat.list without
 * conversations".
 */
const nameOf = ({ view, when = '' }: Row) =>
  `${(view as { __name: string }).__name.replace('.unplaced', '')} ${when}`.trim()

applyTheme()
await loadEnglish()
await loadMoreEnglish()

// Show only one view per page load, because the `prepare` function of its test case may replace services.
const wanted = new URLSearchParams(location.search).get('view')
const row = rows.find((row) => wanted && nameOf(row).startsWith(wanted))
scope.state.title = ''
row?.prepare?.()

const content = () =>
  row ? h(row.view, { ...row.inputs }, row.slots) : h(ViewList, { names: rows.map(nameOf).sort() })
createApp(() =>
  h('ion-app', { class: 'ion-page' }, [h(NavigationFrame, content), h(AppLayers)]),
).mount('#app')
