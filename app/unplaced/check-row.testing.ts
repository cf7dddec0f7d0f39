import type { RawParams } from '@uirouter/core'
import { createApp, h } from 'vue'
import { expect, onTestFinished, vi } from 'vitest'
import NavigationFrame from '@/_core/_components/navigation-frame/navigation-frame.vue'
import { loadMoreEnglish } from '@/_core/i18n/english'
import { scope } from '@/_core/kernel/scope'
import { resetServices } from '@/_core/kernel/service'
import { hasScreen, registerScreen, router } from '@/_core/navigation/router'
import { ErrorReports } from '@/_core/reports/error-reports'
import { mockIntersectionObserver } from '@/_core/ui/intersection-observer.testing'
import type { Row } from '@/_core/ui/unplaced-row.testing'
import { watchKeys } from './bare-keys.testing'
import { findControl, isDisabled, settle, shownPieces, shownText, user } from './page.testing'

/**
 * Checks a view that no screen uses, with the inputs of one row of its test table. Throws if the view differs
 * from what the row expects, shows a translation key instead of a text, or causes a warning or an error.
 */
export async function checkRow(row: Row) {
  const { control } = row
  await loadMoreEnglish()
  pretendPhone()
  const findBareKeys = watchKeys()
  if (control && 'leadsTo' in control) declareEmptyScreen(control.leadsTo, control.params)
  row.prepare?.()

  const complaints = show(row)
  const checkSoundness = () => {
    expect(complaints, 'warnings and errors').toEqual([])
    expect(findBareKeys(shownPieces()), 'bare text keys').toEqual([])
  }
  await settle()
  checkSoundness()
  await row.act?.(user)

  for (const text of row.shows) expect(shownText(), 'what must show').toContain(text)
  for (const text of row.hides ?? []) expect(shownText(), 'what must not show').not.toContain(text)
  if (control) await checkControl(control)
  checkSoundness()
}

/**
 * Simulates a phone on which every element is scrolled into view, and mocks the timers. Restores everything
 * when the test ends.
 */
function pretendPhone() {
  const before = { ...scope, state: { ...scope.state } }
  scope.state.title = ''
  vi.useFakeTimers()
  mockIntersectionObserver(() => true)
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  )
  onTestFinished(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
    resetServices()
    for (const name of Object.keys(scope)) Reflect.deleteProperty(scope, name)
    Object.assign(scope, before)
  })
}

function declareEmptyScreen(name: string, params: RawParams = {}) {
  if (hasScreen(name)) return
  if (name.includes('.')) declareEmptyScreen(name.slice(0, name.lastIndexOf('.')))
  const query = Object.keys(params).join('&')
  registerScreen({ name, url: `/${name.split('.').at(-1)}${query && `?${query}`}` })
  onTestFinished(() => void (hasScreen(name) && router.stateRegistry.deregister(name)))
}

/**
 * Mounts a view below a navigation bar, as on a real screen. Returns an array to which all later warnings and
 * errors are added.
 */
function show({ view, inputs, slots }: Row) {
  const complaints: string[] = []
  const app = createApp(() => h(NavigationFrame, () => h(view, { ...inputs }, slots)))
  app.config.warnHandler = (warning) => void complaints.push(warning)
  app.config.errorHandler = (error) => void complaints.push(String(error))
  ErrorReports.replace({ metadata: {}, notify: ({ message }) => void complaints.push(message) })
  app.mount(document.body.appendChild(document.createElement('div')))
  onTestFinished(() => {
    app.unmount()
    document.body.replaceChildren()
  })
  return complaints
}

async function checkControl(control: NonNullable<Row['control']>) {
  const element = findControl(control.name)
  const about = `the control "${control.name}"`
  if ('isDisabled' in control) return expect(isDisabled(element), about).toBe(control.isDisabled)
  if ('calls' in control) {
    control.calls.mockClear()
    await user.tap(control.name)
    expect(control.calls, about).toHaveBeenCalledOnce()
    return control.with && expect(control.calls, about).toHaveBeenCalledWith(...control.with)
  }
  const address =
    'address' in control
      ? control.address
      : router.stateService.href(control.leadsTo, control.params)
  expect(element.getAttribute('href') ?? 'no address', about).toBe(address)
}
