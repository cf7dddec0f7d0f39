import { service } from '../kernel/service'
import { iPadRules, IPHONE, iPhoneRules, type Rule } from './apple-models'

/**
 * Guesses the model of an iPhone or iPad by its screen and graphics processor. Returns false if the model is
 * unknown.
 */
export const AppleDevices = service('AppleDevices', () => ({
  getIPadModel: () => findModel(iPadRules),
  getIPhoneModel() {
    const key = findModel(iPhoneRules)
    return key && IPHONE[key]
  },
}))

function findModel<Model>(rules: Rule<Model>[]): Model | false {
  const renderer = readRenderer()
  const rule = rules.find(
    ({ ratio, pixelRatio = devicePixelRatio }) =>
      ratio === screen.height / screen.width && pixelRatio === devicePixelRatio,
  )
  if (renderer === undefined || !rule) return false
  return rule.renderers?.[renderer] ?? rule.otherwise
}

function readRenderer(): string | undefined {
  const canvas = document.createElement('canvas')
  const context =
    canvas.getContext('webgl') ??
    (canvas.getContext('experimental-webgl') as WebGLRenderingContext | null)
  const info = context?.getExtension('WEBGL_debug_renderer_info')
  return info ? context!.getParameter(info.UNMASKED_RENDERER_WEBGL) : undefined
}
