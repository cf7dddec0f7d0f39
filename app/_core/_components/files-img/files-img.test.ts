// @vitest-environment jsdom
import { effectScope, nextTick, reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { pretendToken } from '@/_core/session/session.testing'
import { FilesImgController, type FilesImgInputs } from './files-img.controller'

/** The images that the controller has requested. Tests dispatch their load and error events. */
let images: HTMLImageElement[]

beforeEach(() => {
  vi.useFakeTimers()
  images = []
  vi.stubGlobal('Image', function () {
    const image = document.createElement('img')
    images.push(image)
    return image
  })
})
afterEach(() => {
  pretendToken()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const answer = (type: 'load' | 'error') => images.at(-1)!.dispatchEvent(new Event(type))

function open(inputs: FilesImgInputs) {
  const life = effectScope()
  return { ...life.run(() => FilesImgController(inputs))!, close: () => life.stop() }
}

it('retries until the picture has loaded, each time with the current token', () => {
  pretendToken('old')
  const { src, isLoading, isLoaded } = open({ fileId: 55, format: 'thumbnail', width: 768 })
  expect(images[0]?.src).toMatch(
    /\/55\/view\?smart=true&format=thumbnail&width=768&access_token=old$/,
  )

  pretendToken('new')
  answer('error')
  expect(src.value).toMatch(/image_placeholder\.png$/)
  vi.advanceTimersByTime(2000)
  expect(images[1]?.src).toMatch(/&access_token=new$/)
  answer('load')
  expect([src.value, isLoading.value, isLoaded.value]).toEqual([images[1]?.src, false, true])
})

it('keeps the old picture until the next one has loaded, and does not retry a replaced one', async () => {
  const inputs = reactive<FilesImgInputs>({ fileId: 55 })
  const { src, close } = open(inputs)
  answer('load')
  inputs.fileId = 56
  await nextTick()
  expect(src.value).toContain('/55/view')
  answer('error')
  inputs.fileId = 57
  await nextTick()
  answer('error')
  close()
  vi.advanceTimersByTime(10_000)
  expect(images).toHaveLength(3)
})
