import * as compiler from 'vue/compiler-sfc'

/**
 * Views keep the types of their props in a build too, where only custom elements would: by them a page
 * of the hub knows a text from a value.
 */
export const withInputTypes: typeof compiler = {
  ...compiler,
  compileScript: (view, options) =>
    compiler.compileScript(view, { ...options, customElement: true }),
}
