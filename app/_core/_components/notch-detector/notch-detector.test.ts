// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { notchDetector } from './notch-detector'

it('marks an iPhone with a notch, and updates the side of the notch after a rotation', () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0)',
  )
  vi.stubGlobal('devicePixelRatio', 3)
  vi.stubGlobal('screen', { height: 667, width: 375, orientation: { type: 'portrait-primary' } })
  notchDetector()
  expect(document.body.className).toBe('')

  vi.stubGlobal('screen', { height: 812, width: 375, orientation: { type: 'portrait-primary' } })
  notchDetector()
  expect(document.body.className).toBe('iphoneX has-notch notch-top')

  // `window.orientation` takes precedence over the type of `screen.orientation`.
  vi.stubGlobal('orientation', 90)
  window.dispatchEvent(new Event('orientationchange'))
  expect(document.body.className).toBe('iphoneX has-notch notch-left')
})
