// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { GoogleReCaptcha } from './google-re-captcha'

const scripts = () => [...document.head.querySelectorAll('script')]
const widgets = () => document.querySelectorAll('#invisible-captcha')

it('does not load the captcha script if an option is not a string', async () => {
  const { initialize } = GoogleReCaptcha()
  expect(() => initialize('')).toThrow('Param sitekey is required')
  await expect(initialize('key', { position: 1 as never })).rejects.toThrow(
    'Param position has an unexpected type, a string is expected.',
  )
  expect(scripts()).toEqual([])
})

it('loads the captcha script once, or again after a failure, and keeps one captcha on the page', async () => {
  const { initialize } = GoogleReCaptcha()
  const offLine = initialize('key', { locale: 'nl' })
  scripts()[0]!.dispatchEvent(new Event('error'))
  await expect(offLine).rejects.toThrow(/^The script .*hl=nl.* is not accessible\.$/)

  const opened = [initialize('key', { locale: '' }), initialize('key', { locale: '' })]
  expect(scripts().map(({ src }) => src)).toEqual([expect.not.stringContaining('hl=')])
  const execute = vi.fn(async (widget: number) => `token of ${widget}`)
  window.grecaptcha = { render: vi.fn().mockReturnValueOnce(0).mockReturnValueOnce(1), execute }
  window._googleReCaptchaOnLoadCallback!()

  const [, captcha] = await Promise.all(opened)
  expect(widgets()).toHaveLength(1)
  expect(await captcha!.execute({ action: 'contact' })).toBe('token of 1')
  captcha!.destroy()
  expect(widgets()).toHaveLength(0)
})
