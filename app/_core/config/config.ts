import { APP } from './app'
import { ENVIRONMENT } from './environment'

const { buildNumber: _, ...app } = APP

/**
 * The options of `APP` and `ENVIRONMENT` in one object. If both contain a key, the value of `ENVIRONMENT` is
 * used. This is a copy: it doesn't follow later changes to `APP`.
 */
export const CONFIG = { ...app, ...ENVIRONMENT }
