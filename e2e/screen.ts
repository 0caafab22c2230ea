import type { Page } from 'playwright-core'
import sharp from 'sharp'

/** The page of this name, once it lies on top. */
export const pageOf = (window: Page, name: string) => window.locator(`[data-page=${name}]:not([inert])`)
export const chatOf = (window: Page) => pageOf(window, 'CHAT_DIALOG')

/** The tab of the main frame that shows. */
export const tabOf = (window: Page) => window.locator('[data-page=ROOT] main > section:not([inert])')

/** A picture to choose, all in one colour. */
export const photo = async (background: string) => ({
  name: `${background}.png`,
  mimeType: 'image/png',
  buffer: await sharp({ create: { width: 400, height: 300, channels: 3, background } })
    .png()
    .toBuffer(),
})
