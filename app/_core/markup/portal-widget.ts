import { defineComponent, inject, type InjectionKey, provide, type Slot } from 'vue'

/** What a page of the hub specifies about the view of one of its widgets. */
export interface Surroundings {
  before?: Slot
  after?: Slot
  isHidden(): boolean
  /** Whether the element that names the widget is a button itself. */
  isOnButton: boolean
  /** The widget's attributes as the page wrote them. */
  attributes: Record<string, string>
  /** Runs the expression in one of the attributes. `locals` are additional names for this run only. */
  run(attribute: string, locals: object): void
}

export const surroundingsKey: InjectionKey<Surroundings | undefined> =
  Symbol('what is around a widget')

/**
 * Wraps the view of every widget that is made for pages: `<PortalWidget>...</PortalWidget>`. The page
 * can add its own content before and after the view, and hide the view.
 */
export const PortalWidget = defineComponent((_, { slots }) => {
  const page = inject(surroundingsKey, undefined)
  // These settings apply to this widget only, and not to other widgets inside its view.
  provide(surroundingsKey, undefined)

  return () => {
    const view = slots.default?.() ?? []
    if (!page) return view.length === 1 ? view[0] : view
    return [page.before?.(), page.isHidden() ? undefined : view, page.after?.()]
  }
})
