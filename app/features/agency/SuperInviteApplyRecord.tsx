import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { SuperInviteApplyRecordItem } from '@contract/records/agency'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { localText } from '@/core/timeTexts'
import type { PageProps } from '@/navigation/routeTable'
import { applicationsOn } from '@/services/agency/applications'
import { copy } from '@/services/copy'
import { AppBar } from '@/ui/AppBar'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { PagedRows } from '@/ui/PagedRows'
import { PageBody } from '@/ui/PageBody'
import { RecordRow } from '@/ui/RecordRow'
import { useScreen } from '@/ui/useScreen'
import styles from './SuperInviteApplyRecord.module.css'

const PAGE_LENGTH = 10

const states: Record<number, [text: string, className: string | undefined]> = {
  [REVIEWING]: ['审核中', styles.waiting],
  [PASSED]: ['已通过', styles.good],
  [REFUSED]: ['不通过', styles.bad],
}

function Row({ show_number, real_name, status, reason, create_time }: SuperInviteApplyRecordItem) {
  const [text, className] = states[status] ?? []
  return (
    <RecordRow
      end={
        <>
          <span className={className}>{text}</span>
          <time className={styles.time}>{localText(create_time)}</time>
        </>
      }
    >
      申请开通编号: {show_number}
      <p className={styles.detail}>用户实名: {real_name}</p>
      {status === REFUSED && <p className={cx(styles.detail, styles.reason)}>理由: {reason}</p>}
      {status === PASSED && reason !== '' && (
        <p className={cx(styles.detail, styles.opened, styles.good)}>
          复制开通信息
          <button type="button" aria-label="复制开通信息" onClick={() => void copy(reason)}>
            <Icon name="copy" size={16} />
          </button>
        </p>
      )}
    </RecordRow>
  )
}

/** An agent's applications for new members, with the decisions. */
export default function SuperInviteApplyRecord({ close }: PageProps) {
  const { list } = useScreen(() => {
    const list = new PagedList<SuperInviteApplyRecordItem>({
      keyOf: ({ id }) => id,
      load: byPageNumber(PAGE_LENGTH, applicationsOn),
    })
    return { list, start: () => void list.refresh() }
  })
  return (
    <>
      <AppBar title="申请记录" onBack={() => close()} />
      <PageBody className={styles.page}>
        <PagedRows list={list} render={(row) => <Row {...row} />} />
      </PageBody>
    </>
  )
}
