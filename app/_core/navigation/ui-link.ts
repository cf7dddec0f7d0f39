import type { RawParams, TransitionOptions } from '@uirouter/core'
import { defineComponent, h, type PropType } from 'vue'
import { opensInThisApp } from './opens-in-this-app'
import { currentScreen, router } from './router'

/**
 * A link to a screen: `<UiLink to="app.news.read" :params="{ newsSlug }">`. Where the app does not
 * open that screen, its content stands without a link.
 */
export const UiLink = defineComponent({
  name: 'UiLink',
  props: {
    to: { type: String, required: true },
    params: { type: Object as PropType<RawParams>, default: undefined },
    options: { type: Object as PropType<TransitionOptions>, default: undefined },
  },

  setup(props, { slots }) {
    const { stateService } = router

    function open(event: MouseEvent) {
      // With a key held, or a target, the browser opens a new tab or window itself.
      const { target } = event.currentTarget as HTMLAnchorElement
      if (event.ctrlKey || event.metaKey || event.shiftKey || target) return
      event.preventDefault()
      void stateService.go(props.to, props.params, props.options)
    }

    /** The hub, country and language come from the current address, so the link follows it. */
    const address = () => currentScreen.value && stateService.href(props.to, props.params)
    // The same element either way, so that it looks as its view wants; without an address it is no link.
    const link = () =>
      opensInThisApp(props.to, props.params) ? { href: address(), onClick: open } : null

    return () => h('a', link(), slots.default?.())
  },
})
