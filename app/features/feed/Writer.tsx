import { FramedAvatar } from '@/ui/FramedAvatar'
import { Nickname } from '@/ui/Nickname'
import styles from './Writer.module.css'

interface Props {
  /** The field `user` of the comment. */
  user: Record<string, unknown>
  time: string | null
  onTap: () => void
}

/** Who has written a comment, and when. */
export const Writer = ({ user, time, onTap }: Props) => (
  <div className={styles.writer} onClick={onTap}>
    <FramedAvatar
      avatar={String(user.avatar ?? '')}
      avatarFrame={Number(user.avatar_frame ?? 0)}
      size={40}
      radius={10}
    />
    <div className={styles.name}>
      <Nickname
        style={3}
        user={{
          nickname: String(user.nickname ?? ''),
          real_person_auth: Number(user.real_person_auth ?? 1),
          real_name_auth: Number(user.real_name_auth ?? 1),
          group_flg: Number(user.group_flg ?? 0),
        }}
      />
      <time>{time}</time>
    </div>
  </div>
)
