import type { Page } from 'playwright-core'
import type { TestApp } from './app'
import { signUp } from './people'
import { pageOf } from './screen'

type CallKind = '视频通话' | '语音通话'

/** The id of the account that is signed in. */
export const idOf = (page: Page) => page.evaluate(() => JSON.parse(localStorage.profile).id as number)
export const callPage = (page: Page) => pageOf(page, 'CALL_MAIN_PAGE')

/** What the server stores about the user's chat with the peer. */
export async function conversationOf(app: TestApp, user: Page, peer: Page) {
  const { conversations } = app.server.world.messages.mailbox(await idOf(user))
  return conversations.get(String(await idOf(peer)))!
}

/** A simulated person calls the user. */
export async function ring(app: TestApp, user: Page): Promise<void> {
  const { accounts } = app.server.world
  const to = await idOf(user)
  const { sex } = accounts.get(to)!
  const caller = [...accounts.values()].find((person) => person.always_online && person.sex !== sex)!
  await app.dev('call', { from: caller.id, to })
}

/** A man and a woman in two windows. Their intimacy is high enough for calls and everything else. */
export class Couple {
  private constructor(
    readonly app: TestApp,
    readonly man: Page,
    readonly woman: Page,
  ) {}

  /** `prepare` runs in both windows before the app. */
  static async meet(app: TestApp, prepare?: () => void): Promise<Couple> {
    const [man, woman] = await Promise.all([app.window(prepare), app.window(prepare)])
    await Promise.all([
      signUp(app, man, { mobile: '13800000001', nickname: '阿泽' }),
      signUp(app, woman, { mobile: '13800000002', nickname: '小鹿', isWoman: true }),
    ])
    await app.dev('intimacy', { users: [await idOf(man), await idOf(woman)], value: 1000 })
    await man.getByRole('tab', { name: '新人' }).click()
    return new Couple(app, man, woman)
  }

  tap(page: Page, name: string): Promise<void> {
    return callPage(page).getByRole('button', { name }).click()
  }

  /** The man calls the woman from her page. He must be on the main frame, as he is after a call. */
  async place(kind: CallKind): Promise<void> {
    // `exact`, since other women have longer names that begin with hers.
    await pageOf(this.man, 'ROOT').locator('article').getByText('小鹿', { exact: true }).last().click()
    const page = pageOf(this.man, 'PERSONAL_PAGE')
    await page.getByRole('button', { name: '通话' }).click()
    await this.man.getByRole('dialog').getByText(kind).click()
    await callPage(this.woman).getByRole('button', { name: '接听' }).waitFor()
  }

  async connect(kind: CallKind = '视频通话'): Promise<void> {
    await this.place(kind)
    await this.tap(this.woman, '接听')
    for (const page of [this.man, this.woman])
      await callPage(page)
        .getByText(/^00:\d\d$/)
        .waitFor()
  }

  async hangUp(page: Page): Promise<void> {
    await this.tap(page, '挂断')
    await page.getByRole('dialog').getByText('立即挂断').last().click()
  }

  /** Waits until none of these pages shows a call. */
  async over(...pages: Page[]): Promise<void> {
    for (const page of pages) await callPage(page).waitFor({ state: 'detached' })
  }
}
