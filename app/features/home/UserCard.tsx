import type { ReactNode } from 'react'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { ListedUser } from '@/services/home/userList'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { Nickname } from '@/ui/Nickname'
import { UserAvatar } from '@/ui/UserAvatar'
import styles from './UserCard.module.css'
import { VoiceChip } from './VoiceChip'

interface Props {
  user: ListedUser
  /** The text under the name, such as city and height. */
  line: string
  /** The greeting button. Missing on the page of visitors, where a tap on the card asks them to sign in. */
  action?: ReactNode
}

const PICTURES = 3

/** A person in the lists of the home tab. A tap opens their page, or asks a visitor to sign in. */
export function UserCard({ user, line, action }: Props) {
  const { id, avatar, avatar_frame, intro, picture_wall, voice, voice_duration } = user
  const isTourist = !action
  const isNear = user.distance !== undefined
  const open = () => {
    if (!isTourist) return void Navigator.push('PERSONAL_PAGE', id)
    VoicePlayer.fprStop()
    void Popup.showTouristLoginBS()
  }
  return (
    <article className={cx(styles.card, isNear && styles.near)} onClick={open}>
      <UserAvatar
        avatar={avatar}
        avatarFrame={avatar_frame}
        online={user.online === 1}
        isTourist={isTourist}
      />
      <div className={styles.about}>
        <Nickname user={user} tourist={isTourist} />
        <p className={styles.line}>{line}</p>
        {voice ? (
          <VoiceChip owner={String(id)} address={voice} seconds={voice_duration} />
        ) : (
          <p className={isNear ? undefined : styles.line}>{intro}</p>
        )}
      </div>
      {action && <div className={styles.accost}>{action}</div>}
      {picture_wall.length >= (isNear ? PICTURES : 1) && (
        <div className={styles.pictures}>
          {picture_wall.slice(0, PICTURES).map((url, index) => (
            <KivImg
              key={url}
              className={styles.picture}
              url={url}
              small
              radius={10}
              onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls: picture_wall })}
            />
          ))}
        </div>
      )}
    </article>
  )
}
