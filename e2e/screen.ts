import type { Page } from 'playwright-core'
import sharp from 'sharp'

/** The page with this name. It is only found while it is on top. */
export const pageOf = (window: Page, name: string) => window.locator(`[data-page=${name}]:not([inert])`)
export const chatOf = (window: Page) => pageOf(window, 'CHAT_DIALOG')

/** The visible tab of the main frame. */
export const tabOf = (window: Page) => window.locator('[data-page=ROOT] main > section:not([inert])')

/** A picture file in one colour, for a file chooser. */
export const photo = async (background: string) => ({
  name: `${background}.png`,
  mimeType: 'image/png',
  buffer: await sharp({ create: { width: 400, height: 300, channels: 3, background } })
    .png()
    .toBuffer(),
})
