import { expect, type Page } from '@playwright/test'
import { demoSignIn, people } from '../platform/records/people.ts'
import { createSession } from '../platform/rules/session.ts'
import { open } from './controls.ts'
import { menuButton } from './landing.ts'

/** Returns the credentials of a person in the demo hub, where all have the same password. */
export const as = (name: string) => ({ ...demoSignIn, username: `${name}@example.org` })

/** Fills in and submits the log-in form that is open. */
export async function signIn(page: Page, { username, password } = demoSignIn) {
  await page.getByLabel('Email OR Phone number').fill(username)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Log In' }).click()
}

/** Fills in and submits the sign-up form that is open. */
export async function signUp(page: Page) {
  await page.getByLabel('First Name').fill('Mila')
  await page.getByLabel('Last Name').fill('Okafor')
  await page.getByLabel('E-mail').fill('mila@example.org')
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: 'Sign Up' }).click()
}

/** Starts the app, signs in with the log-in form and waits for the first screen. */
export async function startSignedIn(page: Page, person = demoSignIn) {
  await open(page, 'feed')
  await signIn(page, person)
  await expect(menuButton(page)).toBeVisible()
}

/**
 * Starts the app on a screen, signed in by a token in the URL. That is quicker than the log-in form, but does
 * not work with `usePhone`, because the native app ignores such tokens.
 */
export async function openAs(page: Page, name: string, address: string) {
  const person = people.find(({ firstname }) => firstname === name)!
  const { access_token } = await createSession(person, 600)
  await open(page, `${address}${address.includes('?') ? '&' : '?'}access_token=${access_token}`)
}
