import type { Page } from '@playwright/test'

type Point = [x: number, y: number]

const moves = 10

/** Drags a finger over the screen. The returned function lifts it. */
export async function drag(page: Page, [x, y]: Point, [toX, toY]: Point) {
  const phone = await page.context().newCDPSession(page)
  for (let move = 0; move <= moves; move++) {
    const point = { x: x + ((toX - x) * move) / moves, y: y + ((toY - y) * move) / moves }
    const type = move === 0 ? 'touchStart' : 'touchMove'
    await phone.send('Input.dispatchTouchEvent', { type, touchPoints: [point] })
  }
  return () => phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

export async function swipe(page: Page, from: Point, to: Point) {
  const letGo = await drag(page, from, to)
  await letGo()
}

/** Taps with the given timestamp (ms), however late the event reaches the page. */
export async function tapAt(page: Page, [x, y]: Point, time: number) {
  const phone = await page.context().newCDPSession(page)
  const timestamp = time / 1000
  await phone.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x, y }],
    timestamp,
  })
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
}
