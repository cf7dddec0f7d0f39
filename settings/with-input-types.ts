import * as compiler from 'vue/compiler-sfc'

/**
 * Keeps the types of all props in a build, where Vue otherwise keeps them only for custom elements. A hub's
 * page can use views as widgets, and the type decides whether an attribute is a text or an expression.
 */
export const withInputTypes: typeof compiler = {
  ...compiler,
  compileScript: (view, options) =>
    compiler.compileScript(view, { ...options, customElement: true }),
}
