import { defineComponent, inject, type InjectionKey, provide, type Slot } from 'vue'

/** What a page of the hub says about the view of a widget that it holds. */
export interface Surroundings {
  before?: Slot
  after?: Slot
  isHidden(): boolean
  /** The element that carries it is a button itself. */
  isOnButton: boolean
  /** As the page wrote them. */
  attributes: Record<string, string>
  /** Carries out what the page wrote into one of them, with further names for this once. */
  run(attribute: string, locals: object): void
}

export const surroundingsKey: InjectionKey<Surroundings | undefined> =
  Symbol('what is around a widget')

/**
 * Stands around the view of every widget that is made for pages: `<PortalWidget>...</PortalWidget>`.
 * The page can put its own content before and after the view, and hide the view.
 */
export const PortalWidget = defineComponent((_, { slots }) => {
  const page = inject(surroundingsKey, undefined)
  // They are this widget's, and not those of the widgets in its view.
  provide(surroundingsKey, undefined)

  return () => {
    const view = slots.default?.() ?? []
    if (!page) return view.length === 1 ? view[0] : view
    return [page.before?.(), page.isHidden() ? undefined : view, page.after?.()]
  }
})
