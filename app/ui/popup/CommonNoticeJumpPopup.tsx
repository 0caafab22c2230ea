import type { NoticeJumpData } from '@contract/records/signals'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { MarkedText } from '../MarkedText'
import { Card, CardBtn } from './Card'

const PAGE = 1
const WEB = 2

/** A notice of the server. Its second button opens a page of the app, a web page or the customer service. */
export default function CommonNoticeJumpPopup({ data, close }: PopupProps & { data: NoticeJumpData }) {
  const { title, content, jump_desc, jump_type, jump_router } = data
  const jump = () => {
    if (jump_type === PAGE || jump_type === WEB) ServerJumpManager.openLink(jump_type, jump_router)
    else Toast.show(`找不到跳转类型${jump_type}`)
    // The notice stays open below the chat with the customer service, so that the user finds it again.
    if (jump_router !== 'CUSTOMER_SERVICE') close()
  }
  const buttons = (
    <>
      <CardBtn width={112} colors={['#ba7fff', '#7c8aff']} onTap={() => close()}>
        我知道了
      </CardBtn>
      <CardBtn width={112} colors={['#ff74cb', '#ff6082']} onTap={jump}>
        {jump_desc}
      </CardBtn>
    </>
  )
  return (
    <Card title={title} tone="dark" buttons={buttons}>
      <MarkedText text={content} />
    </Card>
  )
}
