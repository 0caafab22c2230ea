import { TopBanner } from './TopBanner'
import { UnreadMsgEntranceNew } from './UnreadMsgEntranceNew'

/** Shows new messages above the open page: unread chats at the edge of the home tab, and banners. */
export default function MessageOverlay() {
  return (
    <>
      <UnreadMsgEntranceNew />
      <TopBanner />
    </>
  )
}
