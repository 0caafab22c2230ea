import { TopBanner } from './TopBanner'
import { UnreadMsgEntranceNew } from './UnreadMsgEntranceNew'

/** What tells of new messages over the other pages. */
export default function MessageOverlay() {
  return (
    <>
      <UnreadMsgEntranceNew />
      <TopBanner />
    </>
  )
}
