import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { FramedAvatar } from './FramedAvatar'
import styles from './UserAvatar.module.css'

interface AvatarProps {
  avatar: string
  /** Id of the frame that the user wears, 0 for none. */
  avatarFrame?: number
}

const SIZE = 74

const view = (avatar: string) => void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [avatar] })

/** The avatar on the cards of the home lists. A tap shows it large, or offers a tourist to sign in. */
export function UserAvatar({
  avatar,
  avatarFrame,
  online,
  isTourist,
}: AvatarProps & { online?: boolean; isTourist?: boolean }) {
  const tap = () => (isTourist ? void Popup.showTouristLoginBS() : view(avatar))
  return (
    <span className={styles.avatar}>
      <FramedAvatar avatar={avatar} avatarFrame={avatarFrame} size={SIZE} radius={SIZE / 7} onTap={tap} />
      {online && <i className={styles.online} />}
    </span>
  )
}

/** The avatar in list rows, as large as the row wants it. A tap shows it large. */
export const CommonUserAvatar = ({ avatar, avatarFrame, size }: AvatarProps & { size: number }) => (
  <FramedAvatar avatar={avatar} avatarFrame={avatarFrame} size={size} radius={8} onTap={() => view(avatar)} />
)
