/*
 * Lets the user switch the mode on or off with a password of four characters. From the status
 * step, next leads to set and then confirm if the mode is off, or to enter if it is on. Opening
 * and closing go through the shared TeenagersMode service, and the state object watches its isOn:
 * when that flips, reset brings the page back to status and clears what was typed. The page
 * renders from step and isOn, and offers no back button in the app bar while the mode is on.
 */
import { makeAutoObservable, reaction } from 'mobx'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { copy } from '@/services/copy'
import { KeFuManager } from '@/services/help/keFuManager'
import { UserModel } from '@/services/mine/userModel'
import { TeenagersMode } from '@/services/settings/teenagersMode'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PinField } from '@/ui/PinField'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import { useScreen } from '@/ui/useScreen'
import styles from './TeenagersMode.module.css'

const LENGTH = 4

type Step = 'status' | 'set' | 'confirm' | 'enter'

/**
 * There is no entry for status: the page looks texts up only in the branch where step is something
 * else.
 */
const texts = {
  set: { heading: '请设置监护密码', hint: '开启青少年模式，需要先设置独立密码' },
  confirm: { heading: '请确认监护密码', hint: '开启青少年模式，需要先设置独立密码' },
  enter: { heading: '关闭青少年模式', hint: '请输入监护密码' },
}

/** The steps to set or enter the guardian's password. The app keeps the password only while this page is open. */
class TeenagersModeState {
  step: Step = 'status'
  password = ''
  /**
   * The first entry, kept for comparison with the second. It is not observed, and nothing on the
   * page shows it.
   */
  #chosen = ''
  #stopWatching = () => {}

  constructor(private readonly close: () => void) {
    // reset is handed to reaction, and other methods to the buttons, as bare functions; autoBind
    // keeps their this.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    TeenagersMode.refresh()
    // The mode may also change in another window.
    this.#stopWatching = reaction(() => TeenagersMode.isOn, this.reset)
  }

  dispose(): void {
    this.#stopWatching()
  }

  reset(): void {
    this.step = 'status'
    this.password = this.#chosen = ''
  }

  next(): void {
    this.step = TeenagersMode.isOn ? 'enter' : 'set'
  }

  /**
   * Moves on by itself when the first entry is complete. In set, 12 is merely stored; 1234 is
   * copied to #chosen, the field is emptied and the step becomes confirm. In confirm and enter the
   * text is stored and a button does the rest.
   */
  type(password: string): void {
    this.password = password
    if (this.step !== 'set' || password.length < LENGTH) return
    this.#chosen = password
    this.password = ''
    this.step = 'confirm'
  }

  /**
   * On a mismatch the step and both entries stay as they are. On success nothing here changes the
   * step: the reaction to isOn does that.
   */
  async openMode(): Promise<void> {
    if (this.password !== this.#chosen) return Toast.show('密码错误~', 'bottom')
    closeKeyboard()
    await TeenagersMode.open(this.password)
  }

  async closeMode(): Promise<void> {
    closeKeyboard()
    if (await TeenagersMode.close(this.password)) this.close()
  }
}

const OwnNumber = observer(function OwnNumber() {
  const number = UserModel.userInfo?.show_number ?? ''
  return (
    <button type="button" className={styles.number} onClick={() => void copy(number)}>
      我的ID:{number}
      <Icon name="copy" size={14} />
    </button>
  )
})

/** Here a guardian locks and unlocks the app. While it is locked, the user can only open the customer service. */
export default observer(function TeenagersModePage({ close }: PageProps) {
  const state = useScreen(() => new TeenagersModeState(close))
  const { step, password, next, type, openMode, closeMode } = state
  const { isOn } = TeenagersMode
  // With the mode off this yields false; with it on, the key press goes to Popup.programRollback.
  useBackKey(() => isOn && Popup.programRollback())
  const button = `${isOn ? '关闭' : '开启'}青少年模式`
  return (
    <>
      <AppBar title="青少年模式" onBack={isOn ? undefined : close} />
      <PageBody className={styles.page}>
        {step === 'status' ? (
          <>
            <img src={picture('system/teenagers_mode')} alt="" />
            <h2>青少年模式{isOn ? '已' : '未'}开启</h2>
            <p>青少年模式中，将不能使用平台所有功能，需输入密码关闭青少年模式后才能继续使用</p>
            {isOn && <OwnNumber />}
            <div className={styles.gap} />
            <LGBtn onTap={next}>{button}</LGBtn>
          </>
        ) : (
          <>
            <h2>{texts[step].heading}</h2>
            <p>{texts[step].hint}</p>
            <div className={styles.pin}>
              <PinField masked name={texts[step].heading} value={password} onChange={type} />
            </div>
            {step === 'confirm' && <LGBtn onTap={openMode}>{button}</LGBtn>}
            {step === 'enter' && (
              <>
                <LGBtn onTap={closeMode}>{button}</LGBtn>
                <button type="button" className={styles.help} onClick={() => KeFuManager.startChat()}>
                  忘记密码? 联系客服&gt;&gt;
                </button>
              </>
            )}
          </>
        )}
      </PageBody>
    </>
  )
})
