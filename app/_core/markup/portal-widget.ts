import { defineComponent, inject, type InjectionKey, provide, type Slot } from 'vue'

/** What a page of the hub specifies about the view of one of its widgets. */
export interface WidgetContext {
  before?: Slot
  after?: Slot
  isHidden(): boolean
  /**
   * Whether the page names the widget in an attribute or class of a `<button>`. The widget then needs no
   * button of its own.
   */
  isOnButton: boolean
  /** The widget's attributes as the page wrote them. */
  attributes: Record<string, string>
  /**
   * Runs the expression in one of the widget's attributes. `locals` are additional values that only this
   * run can use.
   */
  run(attribute: string, locals: object): void
}

export const widgetContextKey: InjectionKey<WidgetContext | undefined> =
  Symbol('what is around a widget')

/**
 * Wraps the view of every widget that is made for pages: `<PortalWidget>...</PortalWidget>`. The page
 * can add its own content before and after the view, and hide the view.
 */
export const PortalWidget = defineComponent((_, { slots }) => {
  const page = inject(widgetContextKey, undefined)
  // Don't pass the page's settings on to other widgets inside this one: they apply to this widget only.
  provide(widgetContextKey, undefined)

  return () => {
    const view = slots.default?.() ?? []
    if (!page) return view.length === 1 ? view[0] : view
    return [page.before?.(), page.isHidden() ? undefined : view, page.after?.()]
  }
})
