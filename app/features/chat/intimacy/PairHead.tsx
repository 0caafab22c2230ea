import { useEffect } from 'react'
import { untilLoaded } from '@/core/untilLoaded'
import { ChatSetting } from '@/services/chat/chatSetting'
import { UserModel } from '@/services/mine/userModel'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './PairHead.module.css'

const AVATAR = 52

interface Props {
  toUserId: number
  toAvatar: string
}

/** The portraits of the user and a peer. Between them, a heart and their level of intimacy. */
export const PairHead = observer(function PairHead({ toUserId, toAvatar }: Props) {
  // The levels are loaded when the session starts. If that has failed, they are loaded here.
  useEffect(() => void untilLoaded(ChatSetting.intimacyConfig.get), [])
  return (
    <div className={styles.head}>
      <KivImg
        className={styles.avatar}
        url={UserModel.userInfo?.original_avatar ?? ''}
        width={AVATAR}
        height={AVATAR}
        radius={AVATAR / 2}
      />
      <div className={styles.middle}>
        <img src={picture('chat/love')} alt="" />
        {ChatSetting.curIntimacyLabel(toUserId)}
      </div>
      <KivImg className={styles.avatar} url={toAvatar} width={AVATAR} height={AVATAR} radius={AVATAR / 2} />
    </div>
  )
})
