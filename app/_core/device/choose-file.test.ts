// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import { chooseFile } from './choose-file'

it('keeps the file input in the page until a file is chosen, and lets no click event reach the page', async () => {
  const hear = vi.fn()
  document.addEventListener('click', hear, { once: true })
  const choosing = chooseFile()
  const field = document.querySelector('input')!
  const file = new File(['a'], 'a.txt')
  Object.defineProperty(field, 'files', { value: [file] })
  field.dispatchEvent(new Event('change'))

  expect(await choosing).toBe(file)
  expect(field.isConnected).toBe(false)
  expect(hear).not.toHaveBeenCalled()
})
