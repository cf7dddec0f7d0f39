import { expect, type Page } from '@playwright/test'
import { demoSignIn, people } from '../platform/records/people.ts'
import { createSession } from '../platform/rules/session.ts'
import { open } from './controls.ts'
import { menuButton } from './landing.ts'

/** Everybody in the demo hub has the same password. */
export const as = (name: string) => ({ ...demoSignIn, username: `${name}@example.org` })

/** Fills the log-in form, wherever it has opened. */
export async function signIn(page: Page, { username, password } = demoSignIn) {
  await page.getByLabel('Email OR Phone number').fill(username)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Log In' }).click()
}

/** Fills what the address of the sign-up screen has left open. */
export async function signUp(page: Page) {
  await page.getByLabel('First Name').fill('Mila')
  await page.getByLabel('Last Name').fill('Okafor')
  await page.getByLabel('E-mail').fill('mila@example.org')
  await page.getByLabel('Password', { exact: true }).fill('Tram7-line')
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: 'Sign Up' }).click()
}

/** Starts the app as a member, through the form and up to the landing screen. */
export async function startSignedIn(page: Page, person = demoSignIn) {
  await open(page, 'feed')
  await signIn(page, person)
  await expect(menuButton(page)).toBeVisible()
}

/**
 * Starts the app on a screen. The session comes with the address, which is quicker than the form, but
 * which a phone refuses.
 */
export async function openAs(page: Page, name: string, address: string) {
  const person = people.find(({ firstname }) => firstname === name)!
  const { access_token } = await createSession(person, 600)
  await open(page, `${address}${address.includes('?') ? '&' : '?'}access_token=${access_token}`)
}
