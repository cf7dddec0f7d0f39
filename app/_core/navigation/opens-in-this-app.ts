import { DATA_PRELOAD } from '../config/data-preload'
import { isHubState } from './hub-states'
import { hasScreen } from './router'

/** Whether a tab, tile or menu entry would lead there: the app of one course turns the hub's screens away. */
export const opensInThisApp = (screen: string) =>
  hasScreen(screen) && !(DATA_PRELOAD.COURSE_APP && isHubState(screen))
