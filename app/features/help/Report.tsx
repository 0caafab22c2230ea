import { LONGEST_REPORT } from '@contract/limits'
import { SystemConfig } from '@/core/systemConfig'
import { System } from '@/core/tables'
import type { PageProps, ReportParams } from '@/navigation/routeTable'
import { Complaint } from '@/services/help/complaint'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { Choices } from './Choices'
import { ComplaintPage, Heading } from './ComplaintPage'
import styles from './ComplaintPage.module.css'

/** Reports a user or a post. */
export default observer(function Report({ args, close }: PageProps<ReportParams>) {
  const complaint = useScreen(() => Complaint.about(args))
  return (
    <ComplaintPage
      title="举报"
      complaint={complaint}
      detail={{ heading: '填写详细举报原因', hint: '请填写举报详情', rows: 3, longest: LONGEST_REPORT }}
      pictures="上传举报证据（选填）:"
      close={close}
    >
      <p className={styles.notice}>
        官方提醒：加{SystemConfig.XW}、裸聊、看视频都是欺诈行为，请勿相信。如有发现，请向我们举报。
      </p>
      <Heading required>举报理由</Heading>
      <Choices
        texts={System.REPORT_TYPE}
        chosen={complaint.reason}
        onChoose={(reason) => (complaint.reason = reason)}
      />
    </ComplaintPage>
  )
})
