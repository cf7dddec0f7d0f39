import { reactive } from 'vue'

/**
 * The state that the whole app shares, such as the current hub and user. Only one place in the code may
 * change a field, and all others only read it. Each area of the app declares its fields and says where they
 * are changed:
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
