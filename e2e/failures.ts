import { mkdirSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { afterEach } from 'vitest'
import { TestApp } from './app'

/** The folder for pictures of the windows after a failed test. */
const FOLDER = 'dist/failures'

/** The open pages and popups from bottom to top, with the beginning of their texts. */
const layersOf = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[data-page], [role=dialog]')].map(
      (layer) => `${layer.dataset.page ?? layer.role}: ${layer.innerText.replace(/\s+/g, ' ').slice(0, 300)}`,
    ),
  )

/** If a test has failed, saves a picture of each window, and logs its texts. */
afterEach(async ({ task }) => {
  if (task.result?.state !== 'fail') return
  mkdirSync(FOLDER, { recursive: true })
  for (const [index, page] of [...TestApp.windows].entries()) {
    const path = `${FOLDER}/${task.name.replace(/\W+/g, '-')}-${Date.now()}-${index}.png`
    await page.screenshot({ path })
    console.error(`window ${index}, ${path}\n  ${(await layersOf(page)).join('\n  ')}`)
  }
})
