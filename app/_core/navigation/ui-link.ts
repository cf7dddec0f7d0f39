import type { RawParams, TransitionOptions } from '@uirouter/core'
import { defineComponent, h, type PropType } from 'vue'
import { opensInThisApp } from './opens-in-this-app'
import { currentScreen, router } from './router'

/**
 * A link to a screen: `<UiLink to="app.news.read" :params="{ newsSlug }">`. If the app cannot open that
 * screen, the content is shown without a link.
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
      // Leave the click to the browser if a modifier key is pressed or the link has a `target`: it then opens
      // a new tab or window.
      const { target } = event.currentTarget as HTMLAnchorElement
      if (event.ctrlKey || event.metaKey || event.shiftKey || target) return
      event.preventDefault()
      void stateService.go(props.to, props.params, props.options)
    }

    /**
     * Returns the URL of the link. It depends on `currentScreen`, because the hub, country and language come
     * from the current URL.
     */
    const address = () => currentScreen.value && stateService.href(props.to, props.params)
    // Always render an `<a>`, so that its styles apply. Without a URL it is not a link.
    const link = () =>
      opensInThisApp(props.to, props.params) ? { href: address(), onClick: open } : null

    return () => h('a', link(), slots.default?.())
  },
})
