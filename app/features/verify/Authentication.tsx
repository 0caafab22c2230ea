/*
 * Lists the user's checks as rows and opens the page of a check when its row is tapped.
 * `ChecksPage` passes in the current checks; each row takes its label from `rowState`, and a tap
 * goes through `isAdmitted`, which either lets it continue or shows a popup about the earlier
 * check that is missing. The rule video and the phone number have no entry among the listed
 * checks, so their rows build their state from `UserModel`. Awards come from `PersonalTaskData`,
 * which is loaded separately from the checks.
 */
import { FEMALE, PASSED } from '@contract/codes'
import type { UserIdentify } from '@contract/records/media'
import { useEffect } from 'react'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { copy } from '@/services/copy'
import { KeFuManager } from '@/services/help/keFuManager'
import { UserModel } from '@/services/mine/userModel'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { tellFailure } from '@/services/tellFailure'
import { AuthenticationData } from '@/services/verify/authenticationData'
import { confirmRules } from '@/services/verify/ruleVideo'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { MarkedText } from '@/ui/MarkedText'
import { observer } from '@/ui/observer'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useRunning } from '@/ui/useRunning'
import styles from './Authentication.module.css'
import { ChecksPage } from './ChecksPage'
import { missingBefore, rowState } from './states'

/**
 * In each entry `key` selects the check in `UserIdentify`, `event` selects the award of the
 * matching task, and `route` is pushed on a tap. `as const` keeps the keys literal, so
 * `checks[key]` stays typed.
 */
const personal = [
  {
    key: 'real_person',
    title: '真人认证',
    icon: 'camera',
    event: 'real_certification',
    route: 'REAL_PERSON_AUTHENTICATION',
  },
  {
    key: 'real_name',
    title: '实名认证',
    icon: 'card',
    event: 'real_name',
    route: 'REAL_NAME_AUTHENTICATION',
  },
] as const

const videos = [
  {
    key: 'cover_video',
    title: '速配视频',
    icon: 'video',
    event: 'upload_appo_video',
    route: 'COVER_AUTHENTICATION',
  },
  {
    key: 'home_video',
    title: '个人主页视频',
    icon: 'play_circle',
    event: 'upload_home_video',
    route: 'HOME_COVER_AUTHENTICATION',
  },
] as const

type Check = (typeof personal)[number] | (typeof videos)[number]

/** Whether the user may begin this check. If an earlier check is missing, a popup says so. */
function isAdmitted(to: Check['key'] | 'rules', checks: UserIdentify): boolean {
  // Only the earliest gap is reported, so at most one popup appears. With `real_person` passed and
  // `real_name` under review, a tap on `home_video` gives 'real_name': the second popup is shown
  // and the result is false.
  const missing = missingBefore(to, checks)
  if (missing === 'real_person') void Popup.showRealPersonAuthRequiredPopup()
  if (missing === 'real_name') void Popup.showRealNameAuthRequiredPopup(false)
  return missing === null
}

interface RowProps {
  icon: string
  title: string
  /** The award for passing the check. */
  award?: string
  /**
   * The tone is also the name of a CSS class. Rows that do not use `rowState` must build the same
   * shape.
   */
  state: ReturnType<typeof rowState>
  onTap: () => Promise<unknown> | void
}

function Row({ icon, title, award, state, onTap }: RowProps) {
  const [tap] = useRunning(onTap)
  return (
    <button type="button" className={styles.row} onClick={() => tap()}>
      <span className={styles.icon}>
        <Icon name={icon} size={22} />
      </span>
      <span className={styles.title}>
        {title}
        {award && <small> (通过后奖励{award})</small>}
      </span>
      <span className={cx(styles.state, styles[state.tone])}>{state.text}</span>
      <Icon name="arrow_right" size={16} />
    </button>
  )
}

const CheckRow = observer(function CheckRow({ check, checks }: { check: Check; checks: UserIdentify }) {
  const { key, title, icon, event, route } = check
  const { status } = checks[key]
  // A passed check no longer offers an award, and audit mode hides awards altogether. `Row` then
  // leaves out the note after the title.
  const hasAward = !SystemConfig.isAuditMode && status !== PASSED
  return (
    <Row
      icon={icon}
      title={title}
      award={hasAward ? PersonalTaskData.getTaskStatusAndAward(event) : ''}
      state={rowState(key, status)}
      onTap={() => void (isAdmitted(key, checks) && Navigator.push(route))}
    />
  )
})

/** The video with a promise to follow the rules. The row is only shown to users who need this video. */
const RuleRow = observer(function RuleRow({ checks }: { checks: UserIdentify }) {
  const { hasFollowRuleAuth: isDone, isNeedFollowRuleVideo } = UserModel
  if (SystemConfig.isAuditMode || !isNeedFollowRuleVideo) return null
  // A finished promise only gets a toast. Otherwise both the person check and the name check must
  // have passed before `confirmRules` starts; awaiting it keeps the promise given to `Row` pending
  // until it ends.
  const confirm = async () => {
    if (isDone) Toast.show('已认证', 'center')
    else if (isAdmitted('rules', checks)) await confirmRules()
  }
  const state = { text: isDone ? '已认证' : '未认证', tone: isDone ? 'passed' : 'none' } as const
  return <Row icon="voice" title="遵守平台规则认证" state={state} onTap={confirm} />
})

const PhoneRow = observer(function PhoneRow() {
  // Missing user info counts as not bound. The row opens the same page whether or not a number is
  // bound.
  const isBound = Boolean(UserModel.userInfo?.phone)
  const state = { text: isBound ? '已绑定' : '未绑定', tone: isBound ? 'passed' : 'none' } as const
  return <Row icon="phone" title="绑定手机号" state={state} onTap={() => void Navigator.push('BIND_PHONE')} />
})

const Footer = observer(function Footer() {
  const number = UserModel.userInfo?.show_number ?? ''
  return (
    <footer className={styles.footer}>
      <p>
        我的ID: {number}
        <button type="button" onClick={() => void copy(number)}>
          复制
        </button>
      </p>
      <p>
        去催客服审核☺️
        <button type="button" onClick={KeFuManager.startChat}>
          在线客服
        </button>
      </p>
      <p>客服工作时间: {String(SystemConfig.getCustomerService.service_time ?? '')}</p>
    </footer>
  )
})

/** All checks of the user, each with its state. A tap opens the check. */
export default observer(function Authentication({ close }: PageProps) {
  // Loads the tasks once, when the page is mounted, because `CheckRow` reads the awards from them.
  // A failure is dropped silently since the checks can be used without awards, whereas a failed
  // pull to refresh is reported. `void` keeps the promise from being returned to React as a
  // cleanup.
  useEffect(() => void PersonalTaskData.get().catch(() => {}), [])
  // Only women get the row for `cover_video`; for everyone else the second card begins with
  // `home_video`.
  const isWoman = Global.sex === FEMALE
  return (
    <ChecksPage title="我的认证" close={close}>
      {(checks) => (
        <PullToRefresh className={styles.page} onRefresh={() => AuthenticationData.ask().catch(tellFailure)}>
          {checks.female_tips && (
            <p className={styles.tips}>
              <MarkedText text={checks.female_tips} mark="#8b5cf6" />
            </p>
          )}
          <section className={styles.card}>
            {personal.map((check) => (
              <CheckRow key={check.key} check={check} checks={checks} />
            ))}
            <RuleRow checks={checks} />
          </section>
          <section className={styles.card}>
            {videos
              .filter(({ key }) => isWoman || key !== 'cover_video')
              .map((check) => (
                <CheckRow key={check.key} check={check} checks={checks} />
              ))}
            <PhoneRow />
          </section>
          <Footer />
        </PullToRefresh>
      )}
    </ChecksPage>
  )
})
