import { ref } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import { SideMenus } from '@/_core/ui/side-menus'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** Whether the search boxes show their text field. All of them share this value. */
    openSearch?: boolean
  }
}

export function CavoraSearchController(focus: () => void) {
  const query = ref('')

  function close() {
    scope.openSearch = false
    query.value = ''
  }

  function search() {
    const q = query.value.trim()
    if (!q) {
      scope.openSearch = true
      // Wait until the text field of the search box is visible, because a hidden field cannot get the focus.
      return void setTimeout(focus, 100)
    }
    SideMenus().close()
    void router.stateService.go('app.search.list', { q, types: undefined })
    close()
  }

  return {
    query,
    search,
    handleEsc: ({ key }: KeyboardEvent) => key === 'Escape' && close(),

    toggleSearch(event: Event, forceClose: boolean) {
      if ((event.target as Element).matches('.toggle-search-outside')) {
        event.preventDefault()
        event.stopPropagation()
      }
      if (forceClose || scope.openSearch) close()
      else scope.openSearch = true
    },
  }
}
