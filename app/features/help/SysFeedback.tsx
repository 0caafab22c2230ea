import { LONGEST_FEEDBACK } from '@contract/limits'
import type { PageProps } from '@/navigation/routeTable'
import { Complaint } from '@/services/help/complaint'
import { useScreen } from '@/ui/useScreen'
import { ComplaintPage } from './ComplaintPage'

/** Sends feedback about the app to its makers. */
export default function SysFeedback({ close }: PageProps) {
  const complaint = useScreen(() => Complaint.about(null))
  return (
    <ComplaintPage
      title="意见反馈"
      complaint={complaint}
      detail={{
        heading: '告诉我们您要反馈的问题',
        hint: '请填写问题详情',
        rows: 4,
        longest: LONGEST_FEEDBACK,
      }}
      pictures="上传照片（选填）:"
      close={close}
    />
  )
}
