import type { MyOnlineNotice } from '@contract/records/im'
import { Fragment } from 'react'
import { chatDayDistance } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Notices } from '@/services/messages/notices'
import { AppBar } from '@/ui/AppBar'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { INVITATION } from './ChatOnlineNoticeComp'
import styles from './OnlineNoticePage.module.css'

const Notice = ({ noticeTime, idList, nameList }: MyOnlineNotice) => (
  <article className={styles.notice}>
    <time>{chatDayDistance(new Date(noticeTime))}</time>
    <p>
      {nameList.map((name, index) => (
        <Fragment key={idList[index]}>
          {index > 0 && '、'}
          <button type="button" onClick={() => Navigator.replace('PERSONAL_PAGE', idList[index]!)}>
            {name}
          </button>
        </Fragment>
      ))}
      {INVITATION}
    </p>
  </article>
)

/** The notices of people who have come online since the app was opened, the latest at the bottom. */
export default observer(function OnlineNoticePage({ close }: PageProps) {
  const { onlineNoticeList: notices } = Notices
  return (
    <>
      <AppBar title="上线通知" onBack={() => close()} />
      <PageBody className={styles.list}>
        {notices.map((notice, index) => (
          <Notice key={notices.length - index} {...notice} />
        ))}
        {notices.length === 0 && <NullDataView />}
      </PageBody>
    </>
  )
})
