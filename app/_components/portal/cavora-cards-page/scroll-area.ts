import { computed, type ShallowRef } from 'vue'

/** What scrolls a widget, however deep in a page it stands; known once it is drawn. */
export const useScrollArea = (widget: Readonly<ShallowRef<HTMLElement | null>>) =>
  computed(() => widget.value?.closest('ion-content'))
