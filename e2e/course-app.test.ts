import { expect, test } from './test.ts'

test.use({ app: 'dist/demo-course' })

// Its first screens are on their way.
test.fixme('the app of one course starts', async ({ page, platform }) => {
  await page.goto('/')
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
})
