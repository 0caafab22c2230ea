import { PASSED } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { openChat } from '@/services/chat/openChat'
import { UserOnlineModel } from '@/services/chat/peerModels'
import { TopBanners } from '@/services/messages/topBanners'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { ChatUserAvatar } from './ChatUserAvatar'
import { SlidingBanner } from './SlidingBanner'
import styles from './TopBanner.module.css'

type Banner = NonNullable<typeof TopBanners.current>
type ChatBanner = Extract<Banner, { kind: 'chat' }>
type SystemBanner = Extract<Banner, { kind: 'system' }>

const SLIDES = 500
const SYSTEM_STAY = 2000
/** A banner that leaves before it has fully slid in does not slide out, but disappears. */
const SHORTEST_STAY = 100
const ONLINE = 1

/** The banner of a new message. A tap opens the chat. */
const ChatTopMsgTip = observer(function ChatTopMsgTip({ message, sender }: ChatBanner) {
  const { remark, nickname, avatar, avatar_frame, real_person_auth } = sender
  const userId = message.send_user_id
  return (
    <SlidingBanner
      isButton
      stay={Math.max(SHORTEST_STAY, SystemConfig.popup_time * 1000 - SLIDES)}
      onGone={TopBanners.done}
      icon={
        <ChatUserAvatar
          avatar={avatar}
          avatarFrame={avatar_frame}
          online={UserOnlineModel.get(userId) === ONLINE}
          userId={userId}
        />
      }
      title={remark || nickname}
      badge={real_person_auth === PASSED && <img src={picture('common/real_people_2')} alt="" />}
      text={message.content}
      action="回复"
      onOpen={() => void openChat(userId, { inPlace: Navigator.topName === 'EFFECTS_BEAUTY_SETTING' })}
    />
  )
})

/** The banner of a system notice. Only a tap on its button opens the notices. */
const ChatTopSysMsgTip = ({ notice }: SystemBanner) => (
  <SlidingBanner
    stay={SYSTEM_STAY}
    onGone={TopBanners.done}
    icon={<img className={styles.icon} src={picture('chat/system_notify_avatar')} alt="" />}
    title={notice.title}
    text={notice.content}
    action="查看"
    onOpen={() => Navigator.topName !== 'SYSTEM_MESSAGE' && void Navigator.push('SYSTEM_MESSAGE')}
  />
)

/** Shows the current banner of `TopBanners` above the open page. */
export const TopBanner = observer(function TopBanner() {
  const { shown } = TopBanners
  if (shown?.kind === 'chat') return <ChatTopMsgTip key={shown.message.msg_id} {...shown} />
  if (shown?.kind === 'system') return <ChatTopSysMsgTip key={shown.notice.msg_id} {...shown} />
  return null
})
