import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { FramedAvatar } from './FramedAvatar'

interface AvatarProps {
  avatar: string
  /** Id of the avatar frame, 0 for none. */
  avatarFrame?: number
}

const view = (avatar: string) => void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [avatar] })

interface CardAvatarProps extends AvatarProps {
  online?: boolean
  isTourist?: boolean
}

/** The avatar on the cards of the home lists. A tap shows it large, or asks a visitor to sign in. */
export function UserAvatar({ isTourist, ...props }: CardAvatarProps) {
  const tap = () => (isTourist ? void Popup.showTouristLoginBS() : view(props.avatar))
  return <FramedAvatar {...props} size={74} onTap={tap} />
}

/** The avatar of a person in a list or chat. A tap shows it large. */
export const CommonUserAvatar = (props: AvatarProps & { size: number }) => (
  <FramedAvatar {...props} radius={8} onTap={() => view(props.avatar)} />
)
