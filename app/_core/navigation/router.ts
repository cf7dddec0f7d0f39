import {
  type PathNode,
  type RawParams,
  servicesPlugin,
  type StateDeclaration,
  type StateObject,
  type Transition,
  UIRouter,
  type ViewConfig,
  ViewService,
} from '@uirouter/core'
import { type Component, shallowRef } from 'vue'
import type { Crumb } from './bread-crumbs'
import { useHashLocation } from './hash-location'

/** Fetches the component of a view when its screen is first opened. */
export type LoadView = () => Promise<{ default: Component }>

/** Says who may open a screen, and where all others are redirected. */
export interface ScreenData {
  /**
   * Whether the screen is for visitors ("PUBLIC") or for members ("PRIVATE"). All others are sent to
   * `redirectTo`, if there is one. Members are only kept from a screen for visitors while the app starts.
   */
  stateType?: 'PUBLIC' | 'PRIVATE'
  /**
   * Where users go who may not open the screen: the name of a state, "LOGIN" for the sign-in form, or
   * "defaultLoggedState" for the landing screen.
   */
  redirectTo?: string
  redirectParams?: RawParams
  /** Whether the page scrolls to its top when the screen opens. true by default. */
  autoScroll?: boolean
  breadCrumb?: Crumb[]
}

/**
 * A function that decides whether a screen may open. It may return a promise, and throws a `StateRejection`
 * to keep the user out. The screen can read its result with `guardResult`.
 */
export type EntryGuard = (change: Transition) => unknown

/** A screen's place in the tree of states, its URL, its entry guards and its views. */
export interface ScreenState extends Omit<
  StateDeclaration,
  'views' | 'component' | 'data' | 'resolve' | 'redirectTo'
> {
  name: string
  data?: ScreenData
  /**
   * The name of the screen that opens instead. Used by screens that are only a frame around tabs, to open one
   * of the tabs.
   */
  redirectTo?: string
  /**
   * The entry guards of the screen by name. They run in parallel, after the guards of the parent screens have
   * passed.
   */
  guards?: Record<string, EntryGuard>
  /**
   * The views of the screen by the slot in which they are shown: "content", or "menuRight@app" for the slot
   * of a parent screen.
   */
  views?: Record<string, LoadView>
}

const viewType = 'vue'

/** A view of the current screen, with its component. */
export interface ScreenView extends ViewConfig {
  component?: Component
}

interface ViewDeclaration {
  $type: string
  $name: string
  $context: StateObject
  $uiViewName: string
  $uiViewContextAnchor: string
  load: LoadView
  /** The Vue component of the view. Absent until it has been fetched. */
  component?: Component
}

/** The router. The code below extends it with views that are Vue components. */
export const router = new UIRouter()
router.plugin(servicesPlugin)
useHashLocation(router)
// Ignore a trailing slash: "/news/" opens "/news".
router.urlService.config.strictMode(false)

router.stateRegistry.decorator('views', (state) => {
  const views = Object.entries((state.self as ScreenState).views ?? {})
  return Object.fromEntries(views.map(([name, load]) => [name, declareView(state, name, load)]))
})

function declareView($context: StateObject, $name: string, load: LoadView): ViewDeclaration {
  const { uiViewName, uiViewContextAnchor } = ViewService.normalizeUIViewTarget($context, $name)
  return {
    $type: viewType,
    $name,
    $context,
    $uiViewName: uiViewName ?? '',
    $uiViewContextAnchor: uiViewContextAnchor ?? '',
    load,
  }
}

/**
 * Adds a screen to the router. The type is cast because the router's own types do not allow functions as
 * views.
 */
export const registerScreen = (state: ScreenState) => router.stateRegistry.register(state as never)

/** Whether the app has a screen with this name. Links to missing screens are not offered. */
export const hasScreen = (name: string) => Boolean(router.stateRegistry.get(name))

let lastId = 0

router.viewService._pluginapi._viewConfigFactory(viewType, (path: PathNode[], viewDecl) => {
  const declaration = viewDecl as unknown as ViewDeclaration
  const view: ScreenView = {
    $id: ++lastId,
    path,
    viewDecl,
    loaded: true,
    load: () => Promise.resolve(view),
    get component() {
      return declaration.component
    },
  }
  return view
})

router.transitionService.onFinish({}, (change) => fetchViews(change.to().name!))

/**
 * Fetches all views that are visible when a screen is open: its own and those of its parents. Views of
 * parents that the screen replaces with its own are not fetched.
 */
export async function fetchViews(name: string) {
  const path = router.stateRegistry.get(name)?.$$state?.().path ?? []
  const views = path.flatMap((state) => Object.values(state.views ?? {}) as never[])
  const visibleViews = new Map(views.map((view: ViewDeclaration) => [slotOf(view), view]))
  await Promise.all(
    [...visibleViews.values()].map(
      async (view) => (view.component ??= (await view.load()).default),
    ),
  )
}

function slotOf({ $uiViewName, $uiViewContextAnchor, $context }: ViewDeclaration) {
  const around = $uiViewContextAnchor === '^' ? $context.parent?.name : $uiViewContextAnchor
  return `${$uiViewName}@${around}`
}

/** The screen that is shown, as a reactive value. */
export const currentScreen = shallowRef<{ name: string; params: RawParams }>({
  name: '',
  params: {},
})

router.transitionService.onSuccess({}, (change) => {
  currentScreen.value = { name: change.to().name ?? '', params: change.params() }
})

/** Whether the current screen or one of its parents has a view for the slot with this name. */
export const fillsSlot = (name: string) =>
  Boolean(currentScreen.value) &&
  router.globals.$current.path.some(({ views }) =>
    Object.values(views ?? {}).some(({ $uiViewName }) => $uiViewName === name),
  )
