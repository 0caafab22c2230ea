import type { Page } from 'playwright-core'

/** Goes from the home list to a chat, and from there to the dramas. */
export async function openDramas(page: Page): Promise<void> {
  const person = page.locator('[data-page=ROOT] article').first()
  await person.waitFor()
  const greet = person.getByText('搭讪')
  if (await greet.isVisible()) {
    await greet.click()
    await page.waitForTimeout(1300) // until then, a tap counts as the second of a double tap
  }
  await person.getByText('私信').click()
  await page.getByRole('button', { name: '短剧' }).click()
}
