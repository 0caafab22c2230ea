import { FEMALE } from '@contract/codes'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Door } from '@/navigation/door'
import { Popup } from '@/navigation/popup'
import { present } from '@/navigation/present'
import { ChatSetting } from '@/services/chat/chatSetting'
import { UserModel } from '@/services/mine/userModel'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RockAni } from '@/ui/RockAni'
import { useRunning } from '@/ui/useRunning'
import { callPeer } from '../callPeer'
import type { ChatPageState } from '../chatPageState'
import styles from './InputActions.module.css'

export const commonWords = new Door(() => import('./CommonWords'))

interface Props {
  page: ChatPageState
  /** Closes the keyboard, before an action opens a popup or the file dialog. */
  onLeave: () => void
}

/** The buttons under the text field, for everything else that can be sent or done in a chat. */
export const InputActions = observer(function InputActions({ page, onLeave }: Props) {
  const { room, input } = page
  const [openCommonWord] = useRunning(async () => {
    onLeave()
    try {
      await ChatSetting.commonWords.get()
      await present(commonWords, { input }, { look: 'sheet' })
    } catch (error) {
      tellFailure(error)
    }
  })
  const [openCall] = useRunning(() => {
    onLeave()
    return callPeer(room, 'chat')
  })
  const [openGift] = useRunning(() => {
    onLeave()
    return Popup.showGiftBS({ userId: room.userId, avatar: room.peer.avatar }, 'CHATDIALOG')
  })
  const [openPic] = useRunning(() => {
    onLeave()
    return input.openPic()
  })

  return (
    <div className={styles.actions}>
      <button type="button" aria-label="常用语" onClick={() => openCommonWord()}>
        <Icon name="common_words" size={24} />
      </button>
      {!room.isServicePair && (
        <button type="button" aria-label="话题" onClick={() => void input.sendSubject()}>
          <Icon name="topic" size={24} />
        </button>
      )}
      {!SystemConfig.isAuditMode && (
        <button type="button" className={styles.call} aria-label="通话" onClick={() => openCall()}>
          <RockAni>
            <img src={picture('call/video_voice')} alt="" />
          </RockAni>
          {Global.sex !== FEMALE && UserModel.haveFreeCallVideo && <small>免费</small>}
        </button>
      )}
      <button type="button" aria-label="礼物" onClick={() => openGift()}>
        <RockAni>
          <img src={picture('chat/gift')} alt="" />
        </RockAni>
      </button>
      <button type="button" aria-label="图片" onClick={() => openPic()}>
        <Icon name="image" size={24} />
      </button>
    </div>
  )
})
