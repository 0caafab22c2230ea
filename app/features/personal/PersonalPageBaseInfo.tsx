/*
 * Renders the head of a personal page from one user record and keeps no state. The presence line
 * has three outcomes: `online` of 1 gives the online mark, 0 together with a `recent_online` gives
 * the time since then, and anything else leaves only the age component.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { timeDistance } from '@/core/timeTexts'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { Nickname } from '@/ui/Nickname'
import styles from './PersonalPageBaseInfo.module.css'

/** Name and age of the person, whether they are online, and their introduction. */
export function PersonalPageBaseInfo({ user }: { user: ToUserInfo }) {
  const { online, recent_online, intro } = user
  return (
    <section>
      <div className={styles.name}>
        <Nickname user={user} />
      </div>
      <div className={styles.line}>
        <AgeBirthdayComp birthday={user.birthday} sex={user.sex} />
        {online === 1 && <span className={styles.online}>在线</span>}
        {online === 0 && recent_online && <span>{timeDistance(recent_online)}活跃过</span>}
      </div>
      {intro && (
        <div className={styles.intro}>
          <p>{intro}</p>
        </div>
      )}
    </section>
  )
}
