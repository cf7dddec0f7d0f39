import { APP } from './app'
import { ENVIRONMENT } from './environment'

const { buildNumber: _, ...app } = APP

/** Both tables in one, as they stood when the app was built: `ENVIRONMENT` wins. */
export const CONFIG = { ...app, ...ENVIRONMENT }
