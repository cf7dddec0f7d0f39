/*
 * Plays a whole webinar with three pages against one simulated platform: Amira and Ingrid lead it,
 * and Noor takes part. The records are prepared first, because the pages read them once they open.
 * After that the hosts go through the stages in order, while Noor's fake clock is moved forward by
 * hand to let her page catch up.
 */
import type { Browser } from '@playwright/test'
import { button, tap } from './controls.ts'
import { openAs } from './sign-in.ts'
import { disablePrefetch, expect, test } from './test.ts'

/**
 * The form stays disabled until the status is LIVE, so Noor can type only after the start.
 */
const questionForm = `<cavora-webinars-question
  token="family-evening" is-disabled="vm.webinar.status !== 'LIVE'" />`

/** Opens the event in the app of another person. */
async function join(browser: Browser, name: string) {
  // `browser.newPage()` gives each person a separate context, and so a separate sign-in. The clock
  // is installed before the app opens, so that the app's timers run on it.
  const page = await browser.newPage()
  await disablePrefetch(page)
  await page.clock.install()
  await openAs(page, name, 'events/family-evening')
  return page
}

test('two hosts lead a webinar from the invitation to the end, and a member asks a question in it', async ({
  page: amira,
  browser,
  platform,
}) => {
  const { records } = platform
  const webinar = records.webinars.find(({ token }) => token === 'family-evening')!
  Object.assign(webinar, { startAt: new Date().toISOString(), isMeetingStarted: true })
  webinar.polls = records.webinars.find(({ token }) => token === 'pain-without-words')!.polls
  records.events.find(({ slug }) => slug === 'family-evening')!.content!.content = questionForm
  records.members.find(({ personId }) => personId === 44)!.rights.administrator = true
  await openAs(amira, 'Amira', 'events/family-evening')
  const [ingrid, noor] = await Promise.all([join(browser, 'Ingrid'), join(browser, 'Noor')])
  /** Both hosts tap a button, the second one without having seen what the first one did. */
  async function bothTap(name: string) {
    // The hosts tap in turn: Ingrid's tap comes only after the button has gone from Amira's page.
    for (const host of [amira, ingrid]) {
      await tap(host, name)
      await expect(button(host, name)).toBeHidden()
    }
  }

  // Only the first invitation fails. The second attempt fills in nothing, so it succeeds only if
  // the dialog has kept Hilde.
  platform.answer('POST /social/v1/webinars/:webinar/panelists', { status: 503, times: 1 })
  await tap(amira, 'Invite a Panelist')
  const dialog = amira.getByRole('dialog')
  await dialog.getByLabel('First Name').fill('Hilde')
  await dialog.getByLabel('Last Name').fill('Vos')
  await dialog.getByLabel('Email').fill('hilde@example.com')
  await tap(dialog, 'Add')
  await tap(dialog, 'Invite')
  await expect(amira.getByText('Error while sending the invites')).toBeVisible()
  await tap(amira, 'Invite a Panelist')
  await tap(dialog, 'Invite')
  await expect(amira.locator('.person-row', { hasText: 'Hilde Vos' })).toBeVisible()

  await bothTap('Start Webinar')
  await noor.clock.fastForward(30_000)
  const question = noor.getByLabel('Question', { exact: true })
  await question.fill('Who cooks?')
  await tap(amira, 'Create chat room')
  await expect(button(amira, 'Create chat room')).toBeHidden()
  // The question was typed before the chat room was created and is sent after it, so the text has
  // to outlast these 10 seconds on Noor's page.
  await noor.clock.fastForward(10_000)
  await tap(noor, 'Send Question')
  await expect(noor.getByText('Question sent successfully')).toBeVisible()

  await bothTap('Make Poll Public')
  await bothTap('Close Poll')
  await bothTap('Stop Webinar')
  await Promise.all([ingrid.close(), noor.close()])
})
