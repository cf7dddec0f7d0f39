import * as compiler from 'vue/compiler-sfc'

/**
 * Makes Vue's compiler keep the types of component props in a build, from which it usually removes them. A
 * hub's page can use views as widgets, and the type of a prop decides whether the page's attribute is a text
 * or an expression.
 */
export const withPropTypes: typeof compiler = {
  ...compiler,
  compileScript: (view, options) =>
    compiler.compileScript(view, { ...options, customElement: true }),
}
