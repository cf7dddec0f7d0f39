import { reactive } from 'vue'

/**
 * What the whole app knows: one tenant, one user. Every field has one owner that writes it; all
 * others read. An area adds its fields, each with its owner:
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

/** Each area puts its fields in when it starts. */
export const scope = reactive({}) as SharedScope
