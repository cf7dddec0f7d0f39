/*
 * Drives the app in a browser through sign-in, sign-up, password recovery, token refresh and
 * log-out, and through the return from an external identity provider. Where a test needs special
 * data or a failure, it changes `platform.records` or plans an answer before the app sends the
 * request concerned. It then uses the forms as a person would and checks the address that the app
 * ends on. Where the order or the number of requests matters, it reads the log behind
 * `requestsTo`, and some tests empty that log halfway so that earlier requests do not count.
 */
import type { Page } from '@playwright/test'
import { demoSignIn } from '../platform/records/people.ts'
import { button, link, open, pressBack, tap } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { menuButton } from './landing.ts'
import { as, openAs, signIn, signUp, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const feed = '/#/demo/be/en/feed'
/**
 * The pattern ends right after "feed", so an address such as `feed?access_token=...` does not
 * match. The test of the token in the URL relies on this.
 */
const onFeed = /#\/demo\/be\/en\/feed$/
const onLogIn = /\/authentication$/
const grant = 'POST /authorization/v1/oauth/token'

test('a visitor who opens a private screen has to sign in, and then lands on it', async ({
  page,
  platform,
}) => {
  await page.goto(feed)
  await expect(page).toHaveURL(onLogIn)
  await signIn(page, { ...demoSignIn, password: 'wrong' })
  await expect(page.getByText('E-mail and / or password are invalid')).toBeVisible()
  await expect(page.getByLabel('Email OR Phone number')).toHaveValue(demoSignIn.username)

  await signIn(page)
  await expect(page).toHaveURL(onFeed)
  // The app loads the record of the hub once for the visitor, and again after the sign-in, because this
  // record also contains the rights of the user.
  expect(platform.requestsTo('GET /qln/v1/instance')).toHaveLength(2)
  expect(platform.requestsTo('GET /profile/v3')).toHaveLength(1)

  await page.reload()
  await expect(page).toHaveURL(onFeed)
  // One grant is for the wrong password and one for the right password. A third would mean that
  // the reload had asked for a new token instead of using the stored session.
  expect(platform.requestsTo(grant)).toHaveLength(2)
})

test('a log-in without a connection shows an error, and keeps what was typed', async ({
  page,
  platform,
}) => {
  platform.answer(grant, { isLost: true, times: 1 })
  await page.goto(feed)
  await signIn(page)
  await page.getByRole('dialog').getByRole('button', { name: 'Ok' }).click()
  // The form is submitted without filling it in again, so this succeeds only if both fields kept
  // their values. The lost answer applied once, so this second request gets through.
  await page.getByRole('button', { name: 'Log In' }).click()
  await expect(page).toHaveURL(onFeed)
})

test('a member lands on the first screen that the hub has set, even if the profile cannot be loaded', async ({
  page,
  platform,
}) => {
  // Without `times`, this answer is not limited to one request, so the profile also fails to load
  // after the second `goto` below.
  platform.answer('GET /profile/v3', { status: 500 })
  // The hub already has a setting for the first screen. If two settings have the same type, the later one
  // applies.
  platform.records.hubSettings.push({ type: 'DEFAULT_LOGGED_STATE', value: 'DASHBOARD' })
  await page.goto(feed)
  await signIn(page)
  await expect(page).toHaveURL(/\/dashboard$/)
  // The query `?again` makes this a different document address, so the browser loads the app anew.
  // If only the part after the `#` changed, the running app would stay in memory and its start
  // would not be tested.
  await page.goto('/?again#/demo/be/en/introduction/welcome')
  await expect(page).toHaveURL(/\/dashboard$/)
})

test('a member can sign in on a device that blocks all storage', async ({ page }) => {
  await page.addInitScript(() => {
    // The getter throws as soon as a script reads `window.localStorage`, before any method of it
    // is called. The init script runs before the scripts of the page, so even the first access of
    // the app is refused.
    const refuse = () => {
      throw new DOMException('Forbidden', 'SecurityError')
    }
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, { get: refuse })
    }
  })
  await page.goto(feed)
  await signIn(page)
  await expect(page).toHaveURL(onFeed)
})

test('a visitor signs up with an invitation code, and is signed in at once', async ({
  page,
  platform,
}) => {
  platform.records.hubSettings.push({ type: 'INVITE_ONLY', value: 'true' })
  const code = platform.records.inviteCode
  await open(page, `authentication/sign-up?inviteCode=${code}`)
  const submit = page.getByRole('button', { name: 'Sign Up' })

  await page.getByLabel('First Name').fill('Mila')
  await page.getByLabel('Last Name').fill('Okafor')
  // This address already belongs to a member, so the form must report it before anything is
  // submitted.
  await page.getByLabel('E-mail').fill(demoSignIn.username)
  await expect(page.getByText('E-mail is already being used')).toBeVisible()
  await page.getByLabel('E-mail').fill('mila@example.org')
  await page.getByLabel('Password', { exact: true }).fill('mila')
  await expect(page.getByText('Password is not strong enough')).toBeVisible()
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  // The last password is accepted and the other fields are filled in, so the unticked checkbox is
  // what still blocks the button.
  await expect(submit).toBeDisabled()
  await page.getByRole('checkbox').check()
  await submit.click()

  await expect(page).toHaveURL(onFeed)
  const [invitation] = platform.requestsTo('POST /qln/v2/hubs/demo/invite-code')
  expect(invitation?.body).toEqual([{ code }])
  // The app must redeem the invitation code before it loads the hub again, so that the first screen is that
  // of an invited member.
  await expect.poll(() => platform.requestsTo('GET /qln/v1/instance')).toHaveLength(2)
  const [, member] = platform.requestsTo('GET /qln/v1/instance')
  // Both positions are looked up by identity in the one log of requests. The skipped first entry
  // in the line above is the load of the hub for the visitor, before the sign-up.
  expect(platform.requests.indexOf(member!)).toBeGreaterThan(platform.requests.indexOf(invitation!))
})

test('a member who waits for the approval is let in if they open an invitation while signed in', async ({
  page,
  platform,
}) => {
  platform.records.hubSettings.push({ type: 'INVITE_ONLY', value: 'true' })
  const notice = page.getByText('Your account must be approved')
  await startSignedIn(page, as('joseph'))
  await expect(notice).toBeVisible()

  // The hub accepts the code only after the app has loaded it without the rights that the code gives.
  const release = await delayRequests(page, '**/invite-code/**')
  // The wait has to be set up before the screen opens, because a request that was sent earlier
  // would go unnoticed and `redeemed` would never resolve.
  const redeemed = page.waitForRequest('**/invite-code/**')
  // Leaving for an empty page ends the running app, so that the invitation is opened by a fresh
  // start with the stored session.
  await page.goto('about:blank')
  await open(page, `authentication/sign-up?inviteCode=${platform.records.inviteCode}`)
  await redeemed
  await expect(notice).toBeVisible()
  release()
  await expect(notice).toBeHidden()
})

test('a visitor who signs up with only a mobile number has to select its country', async ({
  page,
  platform,
}) => {
  // The sign-up form preselects the country of the hub. Set a country that its list lacks, so that none is
  // selected.
  platform.records.hub.country = 'xx'
  await open(page, 'authentication/sign-up?firstName=Mila&lastName=Okafor')
  await page.getByLabel('Mobile Phone').fill('470 12 34 99')
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  await page.getByRole('checkbox').check()
  await expect(page.getByText('Please select the country')).toBeVisible()
  await tap(page, 'Country')
  await page.getByRole('dialog').getByText('Belgium').click()
  await tap(page, 'Sign Up')
  await expect(menuButton(page)).toBeVisible()
  const [person] = platform.requestsTo('POST /profile/v2/persons')
  // 32 is the calling code of Belgium, taken from the country that was selected. The number itself
  // is sent as it was typed, spaces included.
  expect(person?.body).toMatchObject({ mobileCountry: '32', mobileNumber: '470 12 34 99' })
  expect(person?.body).not.toHaveProperty('email')
})

test('a new member whose automatic sign-in fails can use the log-in form', async ({
  page,
  platform,
}) => {
  // The sign-up itself succeeds. Only the token request that follows it fails, and only once, so
  // the log-in at the end of the test works.
  platform.answer(grant, { status: 500, times: 1 })
  await open(page, 'authentication/sign-up')
  await signUp(page)
  await tap(page, 'Ok')
  await expect(page).toHaveURL(onLogIn)
  await expect(page.getByLabel('Email OR Phone number')).toHaveValue('mila@example.org')
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  await tap(page, 'Log In')
  await expect(page).toHaveURL(onFeed)
})

test('the sign-up form does not open while the service is down, and Back leads from it to the log-in form', async ({
  page,
  platform,
}) => {
  // A 401 usually sends visitors to the log-in form. They are on it already, so the app must show an error
  // instead.
  platform.answer('GET /authorization/v1/actuator/health', { status: 401, times: 1 })
  await open(page, 'authentication')
  await link(page, 'Sign Up').click()
  await expect(page.getByText('Our services are experiencing instability')).toBeVisible()
  await expect(page).toHaveURL(onLogIn)

  // The planned 401 is used up by the first click, so the same link now opens the form.
  await link(page, 'Sign Up').click()
  await expect(page.getByLabel('First Name')).toBeVisible()
  await tap(page, 'Back')
  await expect(page).toHaveURL(onLogIn)
})

test('a member who declines the permissions that the app asks for stays signed in, and returns to the previous screen', async ({
  page,
}) => {
  await startSignedIn(page)
  await open(page, 'authentication/accept-permissions')
  await tap(page, 'Decline')
  await expect(menuButton(page)).toBeVisible()
  await expect(page).toHaveURL(onFeed)
})

test('a visitor who signs up in a hub with one course is led to that course, even if the courses load late', async ({
  page,
  platform,
}) => {
  const { records } = platform
  // `records` is the platform's own object, so replacing its list here also changes what the
  // platform serves. It has to happen before the app loads the courses.
  records.courses = records.courses.filter(({ slug }) => slug === 'living-with-dementia')
  // The request for the courses that the app sends before the sign-up never gets a response.
  await page.route(/\/qln\/v1\/course\/?(\?|$)/, () => {}, { times: 1 })
  await page.goto('/')
  await page.getByRole('button', { name: 'Sign up' }).click()
  await signUp(page)
  await expect(page.getByRole('dialog', { name: 'Living with dementia' })).toBeVisible()
})

// Each row names the code, the form that the person has to complete after it, and the request that
// must carry the reference of the provider. A known person logs in, so the reference travels with
// the token grant. An unknown person signs up, so it must already be on the request for the
// registration token.
for (const [code, goOn, request] of [
  ['known', signIn, grant],
  ['unknown', signUp, 'GET /authorization/v1/token/registration'],
] as const) {
  test(`a person ${code} to the hub gets their account linked to the external identity provider`, async ({
    page,
    platform,
  }) => {
    await open(page, `authentication/itsme?code=${code}`)
    await tap(page, 'Yes')
    await goOn(page)
    await expect(page).toHaveURL(onFeed)
    expect(platform.requestsTo(request)[0]!.headers).toMatchObject({
      'x-orvn-provider': 'itsme',
      'x-orvn-reference': expect.stringMatching(/^ref-/),
    })
  })
}

test('the app still starts if the token refresh completes after the start has reported an error', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  await page.clock.install()
  let isRefreshed = false
  const release = await delayRequests(page, '**/oauth/token')
  // Until the refresh is done, the hub answers 401. The header lets the app read that status
  // across origins, where the browser would otherwise report a network failure. Afterwards
  // `fallback` passes the request on to the handlers that were registered earlier.
  await page.route('**/qln/v1/instance', (route) =>
    isRefreshed
      ? route.fallback()
      : route.fulfill({ status: 401, headers: { 'access-control-allow-origin': '*' } }),
  )
  const asked = page.waitForRequest('**/oauth/token')
  await page.reload()
  await asked
  // Runs the timers of the next 17 seconds at once while the token request is still held, which
  // brings the app to its error screen.
  await page.clock.runFor(17_000)
  await expect(page.getByText('Something went wrong')).toBeVisible()
  platform.requests.length = 0
  // The flag must change before the release, because the app may ask for the hub as soon as it has
  // the token, and would then get another 401.
  isRefreshed = true
  release()
  await expect(menuButton(page)).toBeVisible()
  expect(platform.requestsTo(grant)).toHaveLength(1)
})

test('a member who has forgotten the password sets a new one with the link in the e-mail', async ({
  page,
  platform,
}) => {
  await page.goto(feed)
  await page.getByRole('link', { name: 'Forgot your password?' }).click()
  await page.getByLabel('Email or mobile number').fill(demoSignIn.username)
  // Holds the request so that the form can be checked while it is pending. Without the delay, the
  // screen could change before the check of the button.
  const release = await delayRequests(page, '**/password/request')
  await tap(page, 'Recover')
  await expect(button(page, 'Cancel')).toBeDisabled()
  release()
  await expect(page).toHaveURL(onLogIn)
  await pressBack(page)
  await expect(page).toHaveURL(/introduction\/welcome$/)

  // The app takes its route from the part after the `#`, so the path of the mailed address is
  // moved there and opened on the host of the test.
  const { pathname } = new URL(platform.records.mails[0]!.address)
  await page.goto(`/?#${pathname}`)
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  await page.getByRole('button', { name: 'Create' }).click()
  await expect(page).toHaveURL(onLogIn)
  await signIn(page, { ...demoSignIn, password: 'Tram7-line' })
  await expect(page).toHaveURL(onFeed)
})

test('an expired token is refreshed without rendering the screen again', async ({
  page,
  platform,
}) => {
  // The lifetime must be set before the sign-in, which issues the token. The clock is installed
  // before the app loads, so that its timers run on the fake time.
  platform.tokenSeconds = 60
  await page.clock.install()
  await page.goto(feed)
  await signIn(page)
  const screen = page.locator('.feed-row h3').first()
  // Writes a marker straight into the page, without the app knowing. If the app built the heading
  // again, its own text would replace the marker.
  await screen.evaluate((element) => (element.textContent = 'Not built anew'))

  await page.clock.runFor(80_000)
  await expect.poll(() => platform.requestsTo(grant)).toHaveLength(2)
  await expect(page.getByText('Not built anew')).toBeVisible()
})

test('a member whose session is lost signs in again, and returns to the same screen', async ({
  page,
  platform,
}) => {
  platform.tokenSeconds = 60
  await page.clock.install()
  await page.goto(feed)
  await signIn(page)
  await expect(page).toHaveURL(onFeed)

  // Planned only once the feed is open, because the sign-in uses the same request and would
  // otherwise consume this single answer. The 80 seconds below exceed the lifetime of 60, so the
  // refresh meets it.
  platform.answer(grant, { status: 400, body: { error: 'INVALID_TOKEN' }, times: 1 })
  await page.clock.runFor(80_000)
  await expect(page).toHaveURL(onLogIn)
  await signIn(page)
  await expect(page).toHaveURL(onFeed)
})

test('a log-out removes the session and the drafts of the user from the device', async ({
  page,
  platform,
}) => {
  await page.goto(feed)
  await signIn(page)
  await expect(page).toHaveURL(onFeed)
  // Store a draft, as from an earlier run of the app.
  await page.evaluate(() =>
    localStorage.setItem('drafts', '{"user":41,"drafts":{"exam-7":{"text":"Half a sen"}}}'),
  )
  await page.reload()
  await menuButton(page).click()
  await page.getByRole('button', { name: 'Log out' }).click()
  await expect(page).toHaveURL(/introduction\/welcome$/)

  const stored = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))
  // The string holds the names and values of both storages. Quotes inside a stored value are
  // escaped, so the quoted name matches only a key.
  expect(stored).not.toContain('"cavorademo-authentication"')
  expect(stored).not.toContain('known-tenant')
  expect(stored).not.toContain('Half a sen')
  platform.requests.length = 0
  await page.goto('/?again#/demo/be/en/feed')
  await expect(page).toHaveURL(onLogIn)
  expect(platform.requests.filter(({ headers }) => headers.authorization)).toEqual([])
})

test('a URL with a token signs the user in, and the token disappears from the URL', async ({
  page,
}) => {
  await openAs(page, 'Noor', 'feed')
  await expect(menuButton(page)).toBeVisible()
  await expect(page).toHaveURL(onFeed)
  // A fresh load without the token in its address still leads to the feed, so the session was
  // stored.
  await page.goto('/?again#/demo/be/en/authentication')
  await expect(page).toHaveURL(onFeed)
})

// The pattern for "made-up" ends after "authentication", so a leftover code or provider in the
// address fails the test. The one for "unknown" is left open at the end, because more fields may
// follow the first name.
for (const [code, address] of [
  ['linked', /\/feed$/],
  ['known', /\/authentication\?provider=itsme&reference=ref-42$/],
  ['unknown', /\/sign-up\?reference=ref-99&provider=itsme&firstName=Mila/],
  ['made-up', /\/authentication$/],
] as const) {
  test(`after a return from the identity provider with the code "${code}", the app opens the right screen: the feed, the log-in form or the sign-up form`, async ({
    page,
  }) => {
    await open(page, `authentication/itsme?code=${code}`)
    await tap(page, 'Yes')
    await expect(page).toHaveURL(address)
  })
}

for (const [how, leave] of [
  ['answer "No" when the app asks', (page: Page) => tap(page, 'No')],
  ['press the back key when the app asks', pressBack],
] as const) {
  test(`a link with another person's log-in code does not sign the user in as that person if they ${how}`, async ({
    page,
    platform,
  }) => {
    await startSignedIn(page, as('tomas'))
    await open(page, 'settings/profile/main')
    await expect(page.getByLabel('First Name')).toHaveValue('Tomas')
    await open(page, 'authentication/itsme?code=linked&state=made-up')
    await expect(page.getByText('Did you just log in with itsme?')).toBeVisible()
    await leave(page)
    await expect(page.getByLabel('First Name')).toHaveValue('Tomas')
    await expect(page).toHaveURL(/settings\/profile\/main$/)
    // The question has to come before the code is exchanged. If the app sent the code first and
    // asked later, the names above could still be right, but this list would not be empty.
    expect(platform.requestsTo('POST /authorization/v1/oauth/itsme')).toEqual([])
  })
}
