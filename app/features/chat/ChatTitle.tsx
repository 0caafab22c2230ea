import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { ChatSetting } from '@/services/chat/chatSetting'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { UserOnlineModel, UserPlatformModel } from '@/services/chat/peerModels'
import { Presence } from '@/services/chat/presence'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useInSight } from '@/ui/shell/useInSight'
import { useRunning } from '@/ui/useRunning'
import styles from './ChatTitle.module.css'

const ONLINE = 1
const IOS = 2
const AVATAR = 32

/** The title of a chat: both portraits and the level of intimacy, or only the name, as for official accounts. */
export const ChatTitle = observer(function ChatTitle({ room }: { room: ChatRoom }) {
  const { userId, peer, card, isServicePair } = room
  // The chat may have been opened with no more than the peer's id, or with an old picture.
  const nickname = peer.nickname || card?.nickname || ''
  const avatar = card?.avatar || peer.avatar
  useInSight((isInSight) => isInSight && Presence.renew([userId]))
  const [explain] = useRunning(async () => {
    const card = await room.getCard()
    if (card) void Popup.showIntimacyPopup(card)
  })
  if (isServicePair || SystemConfig.isAuditMode)
    return (
      <div className={styles.name}>
        <Nickname user={{ nickname, group_flg: peer.groupFlg }} />
      </div>
    )
  const level = ChatSetting.curIntimacyLabel(userId)
  const device = UserPlatformModel.get(userId) === IOS ? 'device_ios' : 'device_android'
  return (
    <button
      type="button"
      className={styles.title}
      aria-label={`${level} 与${nickname}的倾诉值`}
      onClick={() => explain()}
    >
      <img className={styles.love} src={picture('chat/love')} alt="" />
      <KivImg url={UserModel.userInfo?.original_avatar ?? ''} width={AVATAR} height={AVATAR} radius={16} />
      <span className={styles.level}>{level}</span>
      <span className={styles.peer}>
        <KivImg url={avatar} width={AVATAR} height={AVATAR} radius={16} />
        <i className={cx(styles.presence, UserOnlineModel.get(userId) === ONLINE && styles.online)} />
        <span className={styles.device}>
          <Icon name={device} size={12} />
        </span>
      </span>
    </button>
  )
})
