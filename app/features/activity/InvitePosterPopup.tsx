import { makeAutoObservable, observableRef } from 'mobx'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { downloadFile } from '@/platform/share'
import { withCurrentAvatar } from '@/services/defaultAvatar'
import { WxManager } from '@/services/login/wxManager'
import { UserModel } from '@/services/mine/userModel'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { drawPoster } from './drawPoster'
import styles from './InvitePosterPopup.module.css'

/** Shares the saved poster. False if the device cannot share it, or if that fails. */
const share = (file: File): Promise<boolean> =>
  WxManager.openWxShareLocal(file).catch((error) => {
    console.warn('poster not shared', error)
    return false
  })

class PosterState {
  /** The poster. It is drawn before the first tap, since browsers only allow sharing right after a tap. */
  png: Blob | null = null
  /** An address at which this window can show `png`; empty until it is drawn. */
  address = ''
  hasFailed = false
  #isOpen = true

  constructor(private readonly text: string) {
    makeAutoObservable(this, { png: observableRef }, { autoBind: true })
  }

  start(): void {
    void this.draw()
  }

  dispose(): void {
    this.#isOpen = false
    URL.revokeObjectURL(this.address)
  }

  async draw(): Promise<void> {
    this.hasFailed = false
    const { original_avatar = '', show_number = '' } = UserModel.userInfo ?? {}
    try {
      const avatar = withCurrentAvatar(original_avatar)
      const png = await drawPoster({ avatar, number: show_number, text: this.text })
      if (!this.#isOpen) return
      this.png = png
      this.address = URL.createObjectURL(png)
    } catch (error) {
      console.warn('poster not drawn', error)
      this.hasFailed = true
    }
  }

  async save(isToBeShared: boolean): Promise<void> {
    try {
      if (!this.png) throw new Error('no poster yet')
      const name = `share${Math.floor(Date.now() / 1000)}.png`
      const file = new File([this.png], name, { type: 'image/png' })
      downloadFile(file)
      const isShared = isToBeShared && (await share(file))
      if (!isShared) Toast.show('保存成功', 'center')
    } catch (error) {
      console.warn('poster not saved', error)
      Toast.show('保存失败,请截图后分享', 'center')
    }
  }
}

/** Shows the invite poster, with buttons to save and share it. */
export default observer(function InvitePosterPopup({ text }: PopupProps & { text: string }) {
  const { address, hasFailed, draw, save } = useScreen(() => new PosterState(text))
  return (
    <div className={styles.card}>
      <div className={styles.poster}>
        {address ? (
          <img className={styles.picture} src={address} alt="邀请海报" />
        ) : (
          <LoadingPage onRetry={hasFailed ? () => void draw() : undefined} />
        )}
      </div>
      <div className={styles.buttons}>
        <LGBtn height={40} titleSize={15} colors={['#a46bff', '#7d5cff']} onTap={() => save(false)}>
          保存到手机
        </LGBtn>
        <LGBtn height={40} titleSize={15} colors={['#ff74cb', '#ff6082']} onTap={() => save(true)}>
          保存并分享
        </LGBtn>
      </div>
    </div>
  )
})
