import { cx } from './cx'
import styles from './Nickname.module.css'
import { picture } from './picture'

interface Props {
  /** 2: white; 3: small; any other: large and dark. */
  style?: number
  name: string
  /** 2: passed. */
  realPerson?: number
  /** 2: passed. */
  realName?: number
  /** 3: official account. */
  groupFlg?: number
  /** 1: VIP. */
  memberFlg?: number
  /** 1: new user. */
  newUser?: number
  /** Shown to a visitor who has not signed in: without the VIP and new-user badges. */
  tourist?: boolean
}

/** The name of a user in one line, followed by his badges. */
export function Nickname({
  style,
  name,
  realPerson,
  realName,
  groupFlg,
  memberFlg,
  newUser,
  tourist,
}: Props) {
  const badges = [
    groupFlg === 3 && 'common/guanfang',
    !tourist && memberFlg === 1 && 'vp/vp',
    !tourist && newUser === 1 && 'common/newuser',
    realName === 2 && 'common/real_name',
    realPerson === 2 && 'common/real_people',
  ].filter((badge) => badge !== false)
  return (
    <div className={cx(styles.line, style === 2 && styles.white, style === 3 && styles.small)}>
      <span className={styles.name}>{name}</span>
      {badges.map((badge) => (
        <img key={badge} className={styles.badge} src={picture(badge)} alt="" />
      ))}
    </div>
  )
}
