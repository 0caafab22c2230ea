import { SystemConfig } from '@/core/systemConfig'
import { chatDayDistance } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import type { SystemNotice } from '@/services/im/convert'
import { Notices } from '@/services/messages/notices'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { AppBar } from '@/ui/AppBar'
import { MarkedText } from '@/ui/MarkedText'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { ListEnd } from '@/ui/PagedRows'
import { picture } from '@/ui/picture'
import { useReadWhileShown } from '@/ui/shell/useReadWhileShown'
import { useScreen } from '@/ui/useScreen'
import styles from './SystemMessage.module.css'
import { isNoticeShown, noticeTime } from './systemNotices'

const WELCOME = 6

const firstSteps = [
  ['邀请好友>>', 'INVITE'],
  ['完成任务>>', 'FU_LI'],
  ['完善个人资料>>', 'EDITPROFILE'],
  ['完成认证>>', 'AUTHENTICATION'],
] as const

const latest = () => Notices.systemNotifyList.latest

const FirstSteps = () => (
  <>
    {firstSteps.map(([text, route]) => (
      <p key={route} className={styles.content}>
        <button type="button" className={styles.link} onClick={() => void Navigator.push(route)}>
          {text}
        </button>
        , 领取红包
      </p>
    ))}
  </>
)

function Link({ extra_data }: SystemNotice) {
  const { jump_type, jump_route, jump_params, jump_desc } = extra_data ?? {}
  if (!jump_route) return null
  return (
    <button
      type="button"
      className={styles.link}
      onClick={() => ServerJumpManager.openLink(jump_type, String(jump_route), jump_params)}
    >
      {String(jump_desc ?? '点击前往')}
    </button>
  )
}

const Notice = observer(function Notice({ notice, newer }: { notice: SystemNotice; newer?: SystemNotice }) {
  const { isAuditMode } = SystemConfig
  const { title, content, message_type } = notice
  const time = noticeTime(notice, newer)
  if (!isNoticeShown(notice, isAuditMode)) return null
  const isWelcome = message_type === WELCOME
  return (
    <article className={styles.notice}>
      {time && <time className={styles.time}>{chatDayDistance(time)}</time>}
      <img src={picture('chat/system_notify_avatar')} alt="" />
      <div className={styles.bubble}>
        <h2>{title}</h2>
        <p className={styles.content}>{isWelcome ? content : <MarkedText text={content} />}</p>
        {!isWelcome && <Link {...notice} />}
        {isWelcome && !isAuditMode && <FirstSteps />}
      </div>
    </article>
  )
})

/** The system notices for the user, the newest first. */
export default observer(function SystemMessage({ close }: PageProps) {
  const { systemNotifyList } = Notices
  useScreen(() => ({ start: () => void systemNotifyList.refresh() }))
  useReadWhileShown(SystemConfig.getNotifyAccount, latest)
  const notices = systemNotifyList.list.toReversed()
  return (
    <>
      <AppBar title="系统通知" onBack={() => close()} />
      <PageBody className={styles.list}>
        {notices.map((notice, index) => (
          <Notice key={notice.msg_id} notice={notice} newer={notices[index - 1]} />
        ))}
        {systemNotifyList.isLoaded && notices.length === 0 && <NullDataView />}
        <ListEnd list={systemNotifyList} />
      </PageBody>
    </>
  )
})
