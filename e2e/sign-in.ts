import { expect, type Page } from '@playwright/test'
import { demoSignIn } from '../platform/records/people.ts'
import { menuButton } from './landing.ts'

/** Fills the log-in form, wherever it has opened; everybody in the demo hub has the same password. */
export async function signIn(page: Page, { username, password } = demoSignIn) {
  await page.getByLabel('Email OR Phone number').fill(username)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Log In' }).click()
}

/** Starts the app as a member, up to the landing screen. */
export async function startSignedIn(page: Page, person = demoSignIn) {
  await page.goto('/#/demo/be/en/feed')
  await signIn(page, person)
  await expect(menuButton(page)).toBeVisible()
}
