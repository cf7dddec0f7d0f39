import { expect, type Page } from '@playwright/test'
import { button } from './controls.ts'
import { as, startSignedIn } from './sign-in.ts'

export const composer = (page: Page) => page.getByLabel('Type your message')
export const messages = (page: Page) => page.getByRole('log').getByRole('listitem')

/** Signs in, opens the chat tab and waits until the list of chat rooms is shown. */
export async function startChat(page: Page, name = 'noor') {
  await startSignedIn(page, as(name))
  await button(page, 'Chat').click()
  await expect(page.getByText('No Results').or(page.locator('.chat-list'))).toBeVisible()
}

export async function openRoom(page: Page, name: string) {
  await button(page, new RegExp(name)).click()
  await expect(composer(page)).toBeVisible()
}
