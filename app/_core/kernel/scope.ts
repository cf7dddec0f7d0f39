import { reactive } from 'vue'

/**
 * The shared state of the whole app, for one tenant and one user. Each field has one owner that writes
 * it; all other code only reads it. Each area of the app declares its fields and their owners:
 *
 *     declare module '@/_core/kernel/scope' {
 *       interface SharedScope {
 *         // Written by the tenant bootstrap.
 *         hub?: Hub
 *       }
 *     }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled by the areas
export interface SharedScope {}

/** The shared state itself. It is empty at first: each area of the app adds its fields during the start. */
export const scope = reactive({}) as SharedScope
