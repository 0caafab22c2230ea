import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { useEffect } from 'react'
import { EventManager } from '@/core/events'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { type BottomTap, getBottomTaps } from '@/navigation/bottomTaps'
import { Navigator } from '@/navigation/navigator'
import { doors, Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { mainTabs } from '@/services/main/mainTabs'
import { PopupManager } from '@/services/main/popupManager'
import { Conversations } from '@/services/im/conversations'
import { ReportManager } from '@/services/main/reportManager'
import { initModule } from '@/services/main/session'
import { offerMatch } from '@/services/match/matchOffer'
import { TeenagersMode } from '@/services/settings/teenagersMode'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { observer } from '@/ui/observer'
import { useBackKey } from '@/ui/shell/useLayer'
import { useScreen } from '@/ui/useScreen'
import styles from './MainFrame.module.css'
import { TabBar } from './TabBar'
import { TabPage } from './TabPage'

// The code of the first tab is loaded along with that of this page.
getBottomTaps(true)[0]
  .page.load()
  .catch(() => {})

/** The event that a tap on a tab reports, by the index of the tab. The server expects `MINE` for the first tab. */
const REPORTS = [ReportEnum.MINE, ReportEnum.DYNAMIC, ReportEnum.APPO, ReportEnum.CHAT]

/** The pages that can be open in teenager mode: its own page, and the customer service, for a forgotten password. */
const OPEN_TO_TEENAGERS: (string | undefined)[] = ['TEENAGERS_MODE', 'KEFU_53_VIEW']

/** The home page of a signed-in user, with the tabs. The user's session (`initModule`) runs while it is open. */
class MainFrameState {
  /** Keys of the tabs that have been shown: their pages stay. */
  opened: string[] = []
  #ends: (() => void)[] = []

  constructor() {
    makeAutoObservable(this, { opened: observableRef }, { autoBind: true })
    this.#show(0)
  }

  get taps(): BottomTap[] {
    return getBottomTaps(SystemConfig.isAuditMode)
  }

  get unread(): Record<string, number> {
    const { converShowUnreadMsgCount, dynamicConversation } = Conversations
    return { chat: converShowUnreadMsgCount, square: dynamicConversation?.unread_count ?? 0 }
  }

  start(): void {
    this.#ends = [EventManager.on('MAIN_FRAME_VIRTUAL_SWITCH', this.tap)]
    ReportManager.report(ReportEnum.HOME_PAGE)
    this.#ends.push(reaction(() => this.#mustClose, this.#closeForTeenagers, { fireImmediately: true }))
    if (!TeenagersMode.isOn && !Global.profile.hasShowFirstTimeTeenagerMode)
      PopupManager.tryToPopup(Popup.showTeenagerWarnPopup)
    preload(
      ...this.taps.flatMap(({ page }) => page ?? []),
      'GRAB_CHAT_VIDEO',
      'GRAB_CHAT_VOICE',
      'PERSONAL_PAGE',
      'CHAT_DIALOG',
      'CALL_MAIN_PAGE',
      'SETTING',
      'IMAGE_VIEWER',
      ...Object.values(doors),
    )
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }

  tap(index: number): void {
    if (REPORTS[index]) ReportManager.report(REPORTS[index])
    if (index === mainTabs.ROOT_INDEX) return
    this.#show(index)
    if (this.taps[index]?.key === 'appo') offerMatch()
  }

  #show(index: number): void {
    mainTabs.ROOT_INDEX = index
    const { key } = this.taps[index]
    if (!this.opened.includes(key)) this.opened = [...this.opened, key]
    VoicePlayer.fprStop()
  }

  /** Whether teenager mode is on while a page is open that it does not allow. */
  get #mustClose(): boolean {
    return TeenagersMode.isOn && !OPEN_TO_TEENAGERS.includes(Navigator.topName)
  }

  #closeForTeenagers(mustClose: boolean): void {
    if (mustClose) Navigator.backTo('TEENAGERS_MODE')
  }
}

export default observer(function MainFrame() {
  const state = useScreen(() => new MainFrameState())
  // `initModule` has a lot to request and to set up, so it runs after the first drawing.
  useEffect(initModule, [])
  useBackKey(Popup.programRollback)
  const { taps, opened, tap, unread } = state
  const selected = taps[mainTabs.ROOT_INDEX]
  return (
    <>
      <main className={styles.pages}>
        {taps
          .filter(({ key }) => opened.includes(key))
          .map((tab) => (
            <TabPage key={tab.key} page={tab.page} isShown={tab === selected} />
          ))}
      </main>
      <TabBar large taps={taps} selected={mainTabs.ROOT_INDEX} onTap={tap} unread={unread} />
    </>
  )
})
