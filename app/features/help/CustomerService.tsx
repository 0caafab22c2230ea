/*
 * Builds the help page: a card of services, the frequent questions in tabs by group, and the
 * service hours. The questions come from `AutoQuestionData.groups` through `HeldView`, and a tap
 * on one leads to its answer or to a web page. Audit mode narrows the groups to one type and hides
 * the hours.
 */
import type { AutoQuestionItem, AutoQuestionRsp } from '@contract/records/help'
import { useState } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { AutoQuestionData } from '@/services/help/autoQuestionData'
import { KeFuManager } from '@/services/help/keFuManager'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { TabPager } from '@/ui/TabPager'
import styles from './CustomerService.module.css'
import { openAnswer, QuestionRow } from './QuestionRow'

/**
 * The `jump_type` of a question whose answer is shown on a page of the app.
 */
const IN_APP = 1
/**
 * Questions per tab; the button below the tabs leads to the rest.
 */
const MOST = 6
/** `type` of the only group that is shown while `isAuditMode` is true. */
const REVIEWED = 1

/**
 * The titles double as keys, so they have to differ. `startChat` is passed as a bare function and
 * has to work without its object.
 */
const services = [
  { title: '在线客服', icon: 'customer_service', onTap: KeFuManager.startChat },
  { title: '意见反馈', icon: 'feedback', onTap: () => void Navigator.push('FEEDBACK') },
  { title: '防诈骗公告', icon: 'feedback_2', onTap: () => void Navigator.push('FRAUD_PREVENTION') },
  { title: '违规名单', icon: 'violations', onTap: () => void Navigator.push('VIOLATION') },
]

/**
 * Any other `jump_type` opens `jump_uri` in the web view; if that is empty, the tap does nothing.
 */
function open(question: AutoQuestionItem): void {
  if (question.jump_type === IN_APP) openAnswer(question)
  else if (question.jump_uri) void Navigator.push('COMMON_WEB_VIEW', question.jump_uri)
}

/** The first questions of each group. */
const Questions = observer(function Questions({ group, question }: AutoQuestionRsp) {
  // Stands before the early return, because hooks have to run in the same order on every render.
  const [index, setIndex] = useState(0)
  // `index` counts within this filtered list, not within the reply's `group`. The tabs and the
  // button for more both have to use `groups`, or the button would open a different group from the
  // one on screen.
  const groups = group.filter(({ type }) => !SystemConfig.isAuditMode || type === REVIEWED)
  if (groups.length === 0) return <NullDataView />
  // A group without an entry in `question` still gets its tab, with no rows.
  const tabs = groups.map(({ type, desc }) => ({
    title: desc,
    content: (question[type] ?? [])
      .slice(0, MOST)
      .map((item) => <QuestionRow key={item.id} question={item} onTap={open} />),
  }))
  return (
    <>
      <TabPager tabs={tabs} index={index} onIndex={setIndex} />
      <button
        type="button"
        className={styles.more}
        onClick={() => void Navigator.push('QUESTION_MORE', groups[index]!.type)}
      >
        查看更多
      </button>
    </>
  )
})

/** The ways to get help. */
export default observer(function CustomerService({ close }: PageProps) {
  const { service_time: hours } = SystemConfig.getCustomerService
  return (
    <>
      <AppBar title="客服中心" onBack={() => close()} />
      <PageBody className={styles.page}>
        <section className={styles.card}>
          <h2>自助服务</h2>
          <nav className={styles.services}>
            {services.map(({ title, icon, onTap }) => (
              <button key={title} type="button" onClick={onTap}>
                <img src={picture(`system/${icon}`)} alt="" />
                {title}
              </button>
            ))}
          </nav>
        </section>
        <section className={styles.questions}>
          <h2>常见问题</h2>
          <HeldView held={AutoQuestionData.groups}>{(reply) => <Questions {...reply} />}</HeldView>
        </section>
        {!SystemConfig.isAuditMode && hours && <p className={styles.hours}>客服工作时间: {hours}</p>}
      </PageBody>
    </>
  )
})
