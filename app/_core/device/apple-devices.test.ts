// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { AppleDevices } from './apple-devices'

it.each([
  [375, 812, 3, 'Apple GPU', { name: 'iPhone X', hasNotch: true }, false],
  [375, 667, 3, 'Apple A10 GPU', { name: 'iPhone 7 Plus', hasNotch: false }, false],
  [320, 568, 2, 'Apple A9 GPU', { name: 'iPhone SE', hasNotch: false }, false],
  [320, 480, 1, 'Another', { name: 'iPhone', hasNotch: false }, false],
  [768, 1024, 1, 'PowerVR SGX 543', false, 'iPad 2 or Mini'],
  [768, 1024, 2, 'PowerVR SGX 543', false, 'iPad 3'],
  [412, 915, 3, 'Apple GPU', false, false],
  [375, 812, 3, undefined, false, false],
])(
  'identifies the Apple device with a screen of %i x %i at %ix and the GPU %s',
  (width, height, pixelRatio, renderer, phone, pad) => {
    vi.stubGlobal('screen', { width, height })
    vi.stubGlobal('devicePixelRatio', pixelRatio)
    const context = { getExtension: () => renderer && {}, getParameter: () => renderer }
    vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never)

    expect([AppleDevices().getIPhoneModel(), AppleDevices().getIPadModel()]).toEqual([phone, pad])
  },
)
