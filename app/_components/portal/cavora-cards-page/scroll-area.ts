import { computed, type ShallowRef } from 'vue'

/** Returns the scroll container around a widget. Has no value until the widget is mounted. */
export const useScrollArea = (widget: Readonly<ShallowRef<HTMLElement | null>>) =>
  computed(() => widget.value?.closest('ion-content'))
