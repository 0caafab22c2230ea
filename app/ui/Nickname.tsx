import { OFFICIAL, PASSED } from '@contract/codes'
import { cx } from './cx'
import styles from './Nickname.module.css'
import { picture } from './picture'

/** In characters: a name of this width, badges included, fits into every line. */
const ROOM = 9
/** The width of a badge, in characters. */
const BADGE = 2.4

interface Props {
  /** 2: white; 3: small; any other: large and dark. */
  style?: number
  /** Any record of a person. A missing field means no badge. */
  user: {
    nickname: string
    /** 2: passed. */
    real_person_auth?: number
    /** 2: passed. */
    real_name_auth?: number
    /** 3: official account. */
    group_flg?: number | null
    /** 1: VIP. */
    member_flg?: number | null
    /** 1: new user. */
    new_user?: number
  }
  /** Shown to a visitor who has not signed in: without the VIP and new-user badges. */
  tourist?: boolean
}

/** The name of a person in one line, followed by the person's badges. */
export function Nickname({ style, user, tourist }: Props) {
  const badges = [
    user.group_flg === OFFICIAL && 'common/guanfang',
    !tourist && user.member_flg === 1 && 'vp/vp',
    !tourist && user.new_user === 1 && 'common/newuser',
    user.real_name_auth === PASSED && 'common/real_name',
    user.real_person_auth === PASSED && 'common/real_people',
  ].filter((badge) => badge !== false)
  // Only names that may be too long get `overflow: hidden`, which costs the browser a layer in each row.
  const isLong = user.nickname.length + badges.length * BADGE > ROOM
  return (
    <div
      className={cx(
        styles.line,
        isLong && styles.long,
        style === 2 && styles.white,
        style === 3 && styles.small,
      )}
    >
      <span className={styles.name}>{user.nickname}</span>
      {badges.map((badge) => (
        <img key={badge} className={styles.badge} src={picture(badge)} alt="" />
      ))}
    </div>
  )
}
