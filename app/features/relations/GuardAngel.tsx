/*
 * Draws the large card that `GuardList` and `GuardRankList` put in place of the row at rank 0.
 * Without an avatar the portrait is left out but its frame stays. A missing `last_time` reaches
 * `dayDistance` as null.
 */
import type { UserSimpleListItem } from '@contract/records/discovery'
import { dayDistance } from '@/core/timeTexts'
import { KivImg } from '@/ui/KivImg'
import { picture } from '@/ui/picture'
import styles from './GuardAngel.module.css'

/** The first person in a list of guards, who has spent most. */
export const GuardAngel = ({
  guard: { avatar, nickname, exp, last_time },
}: {
  guard: UserSimpleListItem
}) => (
  <article className={styles.angel}>
    <div className={styles.portrait}>
      {avatar && <KivImg className={styles.avatar} url={avatar} width={72} height={72} radius={36} />}
      <img className={styles.frame} src={picture('guard/top_guard')} alt="" />
      <span className={styles.title}>守护天使</span>
    </div>
    <h2 className={styles.name}>{nickname}</h2>
    <p className={styles.figures}>
      守护值: <b>{String(exp)} ℃</b> 已守护: <b>{dayDistance(last_time ?? null)} 天</b>
    </p>
  </article>
)
