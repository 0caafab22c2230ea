/*
 * Shows a weekly score page: the current title, last week's and this week's score, a table of
 * titles with their privileges and a table of ways to score. FemaleGrowUpData is handed to
 * HeldView, which passes the loaded record to Growth. Growth draws everything from that one record
 * and keeps no state of its own.
 */
import type { FemaleGrowUpRsp } from '@contract/records/earnings'
import { formatReal } from '@/core/text'
import type { PageProps } from '@/navigation/routeTable'
import { FemaleGrowUpData } from '@/services/tasks/femaleGrowUpData'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { MarkedLines } from '@/ui/MarkedText'
import { PageBody } from '@/ui/PageBody'
import styles from './FemaleGrowUp.module.css'

/**
 * Both list and rule are mapped without a check, so they must be arrays, though they may be empty.
 * Rows use their index as key, which is enough because they hold no state.
 */
const Growth = ({ growth }: { growth: FemaleGrowUpRsp }) => {
  const { score, last_score, last_level, list, rule, rule_desc } = growth
  // If last_level is empty, the name of the first entry in list stands in for it; if list is empty
  // too, the place stays blank. An empty list also leaves the table with its header alone and adds
  // the hint 暂未开放～.
  return (
    <PageBody className={styles.page} tabIndex={0}>
      <p className={styles.banner}>本周分值决定下周称号,分值越高,权限越多</p>
      <section className={styles.level}>
        -----本周称号-----
        <b>{last_level || list[0]?.name}</b>
      </section>
      <section className={styles.scores}>
        <div>
          上周分值
          <b>{formatReal(last_score)}</b>
        </div>
        <div>
          本周分值
          <b>{formatReal(score)}</b>
        </div>
      </section>
      <section className={styles.card}>
        <h2>称号及权限</h2>
        <table>
          <thead>
            <tr>
              <th>分值范围</th>
              <th>称号</th>
              <th className={styles.wide}>权限</th>
            </tr>
          </thead>
          <tbody>
            {list.map((title, index) => (
              <tr key={index}>
                <td>{title.score}</td>
                <td>{title.name}</td>
                <td>{title.detail}</td>
              </tr>
            ))}
          </tbody>
        </table>
        {list.length === 0 && <p className={styles.hint}>暂未开放～</p>}
        <p className={styles.hint}>温馨提示:分值统计有5~10分钟延迟</p>
      </section>
      <section className={styles.card}>
        <h2>分值进阶提示</h2>
        <table className={styles.rules}>
          <thead>
            <tr>
              <th>条件</th>
              <th className={styles.half}>说明</th>
            </tr>
          </thead>
          <tbody>
            {rule.map(({ key, val }, index) => (
              <tr key={index}>
                <td>{key}</td>
                <td>{val}</td>
              </tr>
            ))}
          </tbody>
        </table>
      </section>
      <div className={styles.tips}>
        <MarkedLines text={rule_desc} />
      </div>
    </PageBody>
  )
}

/** The weekly titles that women can earn: the user's title and scores, and the ways to a higher score. */
export default function FemaleGrowUp({ close }: PageProps) {
  return (
    <>
      <AppBar title="成长中心" onBack={() => close()} />
      <HeldView held={FemaleGrowUpData}>{(growth) => <Growth growth={growth} />}</HeldView>
    </>
  )
}
