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

/** Fetches a view when its screen is first opened. */
export type LoadView = () => Promise<{ default: Component }>

/** For whom a screen is, and where everybody else goes. */
export interface ScreenData {
  /** Without a `redirectTo` nobody is sent away, and members only where the app starts on the screen. */
  stateType?: 'PUBLIC' | 'PRIVATE'
  /** A state, "LOGIN", or "defaultLoggedState" for the landing state. */
  redirectTo?: string
  redirectParams?: RawParams
  /** false: the page stays where it is scrolled to. */
  autoScroll?: boolean
  breadCrumb?: Crumb[]
}

/**
 * Lets a screen open, after a wait if it must, or throws a `StateRejection`. What it gives is there for
 * the screen as `entryData`.
 */
export type EntryGuard = (change: Transition) => unknown

/** A screen's place in the tree of states, its address, its entry guards and its views. */
export interface ScreenState extends Omit<
  StateDeclaration,
  'views' | 'component' | 'data' | 'resolve' | 'redirectTo'
> {
  name: string
  data?: ScreenData
  /** Of a frame around tabs: the one that opens when the frame itself is asked for. */
  redirectTo?: string
  /** Asked together, once those of the screens above have agreed. */
  guards?: Record<string, EntryGuard>
  /** Which view goes into which slot: "content", or "menuRight@app" for the slot of an ancestor. */
  views?: Record<string, LoadView>
}

const viewType = 'vue'

/** A view while its screen is shown. */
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
  /** Once it has been fetched. */
  component?: Component
}

/** The router knows states and addresses; this teaches it our views. */
export const router = new UIRouter()
router.plugin(servicesPlugin)
useHashLocation(router)
// "/news/" is "/news".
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

/** Our views are loaders, of which the router's own types know nothing. */
export const registerScreen = (state: ScreenState) => router.stateRegistry.register(state as never)

/** Whether the app has the screen: what leads to one that it lacks is left out. */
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
 * Fetches what will be seen of a screen and of those around it. A screen may bring a frame of its
 * own, which covers that of the hub.
 */
export async function fetchViews(name: string) {
  const path = router.stateRegistry.get(name)?.$$state?.().path ?? []
  const views = path.flatMap((state) => Object.values(state.views ?? {}) as never[])
  const seen = new Map(views.map((view: ViewDeclaration) => [slotOf(view), view]))
  await Promise.all(
    [...seen.values()].map(async (view) => (view.component ??= (await view.load()).default)),
  )
}

function slotOf({ $uiViewName, $uiViewContextAnchor, $context }: ViewDeclaration) {
  const around = $uiViewContextAnchor === '^' ? $context.parent?.name : $uiViewContextAnchor
  return `${$uiViewName}@${around}`
}

/** The screen that is shown, for what depends on it. */
export const currentScreen = shallowRef<{ name: string; params: RawParams }>({
  name: '',
  params: {},
})

router.transitionService.onSuccess({}, (change) => {
  currentScreen.value = { name: change.to().name ?? '', params: change.params() }
})

/** Whether the screen, or a view around it, stands in a slot of that name. */
export const fillsSlot = (name: string) =>
  Boolean(currentScreen.value) &&
  router.globals.$current.path.some(({ views }) =>
    Object.values(views ?? {}).some(({ $uiViewName }) => $uiViewName === name),
  )
