/*
 * Checks the kernel's building blocks: services, app-wide events, lifetimes and the removal of
 * credentials. Effect scopes stand in for screens, since `listen` ties a subscription to the scope
 * that is active when it is called. Services are reset after each test, but event listeners live
 * in a map of the module and must be stopped by the test or its scope.
 */
import { effectScope } from 'vue'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { withoutCredentials } from './credentials'
import { announce, STOP_PROPAGATION, listen } from './events'
import { createLifetime } from './lifetime'
import { resetServices, service } from './service'

/**
 * `AppEvents` is empty by itself, so the event has to be declared before `listen` and `announce`
 * accept its name.
 */
declare module './events' {
  interface AppEvents {
    'test:counted': number
  }
}

afterEach(resetServices)

describe('services are single instances that are built on first use', () => {
  it('lets two services call each other, but throws if they do so while they are being built', () => {
    // Each service calls the other only inside a method, when building is already finished, so the
    // mutual reference is harmless.
    const Left = service('Left', () => ({ name: () => 'left', other: () => Right().name() }))
    const Right = service('Right', () => ({ name: () => 'right', other: () => Left().name() }))
    expect([Left().other(), Right().other()]).toEqual(['right', 'left'])

    // Here each factory needs the other's result at once. The explicit type is needed because
    // TypeScript cannot infer a type that depends on itself.
    const First: () => object = service('First', () => ({ second: Second() }))
    const Second = service('Second', () => ({ first: First() }))
    expect(() => First()).toThrow('First > Second > First')
  })

  it('replaces a service with a mock until `resetServices` is called', () => {
    const Clock = service('Clock', () => ({ hour: (): number => 9 }))
    Clock.replace({ hour: () => 12 })
    expect(Clock().hour()).toBe(12)
    resetServices()
    expect(Clock().hour()).toBe(9)
  })

  it("keeps a service's event listeners after the screen that first called the service has closed", () => {
    const Counter = service('Counter', () => {
      let last = 0
      listen('test:counted', (count) => (last = count))
      return { last: () => last }
    })
    const screen = effectScope()
    // The service is built inside the screen's scope. If its listener belonged to that scope,
    // `stop` would remove it and `last` would stay 0.
    screen.run(Counter)
    screen.stop()
    announce('test:counted', 5)
    expect(Counter().last()).toBe(5)
  })
})

describe('app-wide events reach their listeners in the order of subscription', () => {
  it('passes an event that a listener has handled only to later listeners with `evenIfHandled`', () => {
    const heard: string[] = []
    const screen = effectScope()
    screen.run(() => {
      listen('test:counted', (count) => heard.push(`before ${count}`))
      // This returns the symbol for 1 and false for 2, so only the first event counts as handled.
      // "after 1" is therefore missing below, while "after 2" is present.
      listen('test:counted', (count) => count === 1 && STOP_PROPAGATION)
      listen('test:counted', (count) => heard.push(`after ${count}`))
      listen('test:counted', (count) => heard.push(`always ${count}`), { evenIfHandled: true })
    })
    announce('test:counted', 1)
    announce('test:counted', 2)
    screen.stop()
    expect(heard).toEqual(['before 1', 'always 1', 'before 2', 'after 2', 'always 2'])
  })

  it('calls event listeners in the order of their subscription, until their screen closes', () => {
    const heard: string[] = []
    const screen = effectScope()
    screen.run(() => listen('test:counted', (count) => heard.push(`screen ${count}`)))
    // Subscribed outside a scope, this listener ends only through the returned function.
    const stop = listen('test:counted', (count) => heard.push(`app ${count}`))

    announce('test:counted', 1)
    screen.stop()
    announce('test:counted', 2)
    stop()
    announce('test:counted', 3)
    expect(heard).toEqual(['screen 1', 'app 1', 'app 2'])
  })

  it('calls the other listeners of an event even if one of them throws', () => {
    const report = vi.fn()
    // `announce` passes a listener's error to this global function instead of throwing it, so the
    // stub can count the reports.
    vi.stubGlobal('reportError', report)
    const heard = vi.fn()
    const stops = [
      listen('test:counted', () => {
        throw new Error('broken')
      }),
      listen('test:counted', heard),
    ]
    announce('test:counted', 1)
    expect(heard).toHaveBeenCalledWith(1)
    expect(report).toHaveBeenCalledOnce()
    // These listeners have no scope to end them, and the throwing one would otherwise hear the
    // events of later tests.
    stops.forEach((stop) => stop())
    vi.unstubAllGlobals()
  })
})

describe('asynchronous work has a lifetime that its parent can end', () => {
  it('ends a lifetime when its parent starts a newer one or ends itself', () => {
    const screen = createLifetime()
    const first = screen.renew()
    const second = screen.renew()
    expect([first.isOver, second.isOver]).toEqual([true, false])

    const closed = vi.fn()
    second.onEnd(closed)
    // Ending the parent reaches the child through its abort signal, which also runs `closed`.
    screen.end()
    expect(second.isOver).toBe(true)
    expect(closed).toHaveBeenCalledOnce()
    // A child of an ended lifetime is over from the start, so work begun too late is dropped as
    // well.
    expect(screen.renew().isOver).toBe(true)
  })
})

describe('logs and reports contain no credentials', () => {
  // The name stays and the value goes, up to the next "&", "#", "%26" or quotation mark.
  // "postcode" is kept although it ends in "code", because a secret name must follow a separator
  // or start the text.
  it.each([
    ['/news?access_token=abc&page=2', '/news?access_token=&page=2'],
    ['#/demo/be/en?code=x1#access_token=t', '#/demo/be/en?code=#access_token='],
    [
      '/open?to=%2Ffile%3Faccess_token%3Dabc%26page%3D2',
      '/open?to=%2Ffile%3Faccess_token%3D%26page%3D2',
    ],
    ['/recover/create/1a2b3c4d-1111-2222-3333-1a2b3c4d5e6f', '/recover/create/'],
    ['/tags?postcode=9000', '/tags?postcode=9000'],
    ['{"url":"/a?code=x","page":1}', '{"url":"/a?code=","page":1}'],
  ])('removes tokens and codes from the text %s', (text, expected) => {
    expect(withoutCredentials(text)).toBe(expected)
  })

  it('withoutCredentials removes tokens and codes at any depth of an object, even if it contains itself', () => {
    // Field names are compared in lower case, so "authorization" matches the header
    // "Authorization". The date becomes its JSON string.
    const record: Record<string, unknown> = {
      authorization: 'Bearer t',
      params: [{ inviteCode: 'x', since: new Date(0) }],
    }
    // The record is its own parent here, so the copy gets undefined at this point instead of
    // recursing forever.
    record.self = record
    expect(withoutCredentials(record)).toEqual({
      params: [{ since: '1970-01-01T00:00:00.000Z' }],
      self: undefined,
    })
  })
})
