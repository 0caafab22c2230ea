import type { CallRecordItem } from '@contract/records/call'
import { makeAutoObservable } from 'mobx'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { formatDateTime } from '@/core/time'
import { localText } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { startCall } from '@/services/call/startCall'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { PersonRow } from '@/ui/PersonRow'
import { picture } from '@/ui/picture'
import { TabPager } from '@/ui/TabPager'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './CallRecord.module.css'

const PAGE_LENGTH = 15
const ALL = 1
const UNANSWERED = 2
/** `call_type` of a video call, in these records only. */
const VIDEO = 2

/** "05-01 12:30" */
const shortTime = (time: Date) => formatDateTime(time).slice(5, 16)

/** A call, with its place in the list as its key: `id` is that of the peer, who may be in the list several times. */
type Row = CallRecordItem & { place: number }

const records = (type: number) =>
  new PagedList<Row>({
    keyOf: ({ place }) => place,
    load: byPageNumber(PAGE_LENGTH, async (page) => {
      const { list } = await Net.callRecord({ page, type })
      return list.map((item, index) => ({ ...item, place: page * PAGE_LENGTH + index }))
    }),
  })

class CallRecordState {
  readonly tabs = [
    { title: '未接通话', list: records(UNANSWERED) },
    { title: '全部通话', list: records(ALL) },
  ]
  index = 0

  constructor() {
    makeAutoObservable(this, { tabs: false }, { autoBind: true })
  }

  start(): void {
    this.show(0)
  }

  /** Shows one of the lists, and loads it the first time. */
  show(index: number): void {
    this.index = index
    const { list } = this.tabs[index]!
    if (!list.isLoaded && !list.isLoading) void list.refresh()
  }
}

function Record({ row, list }: { row: Row; list: PagedList<Row> }) {
  const { id, avatar, nickname, sex, group_flg, vidp, voip } = row
  const isVideo = row.call_type === VIDEO
  const [call] = useRunning(() =>
    startCall({
      userId: id,
      avatar,
      groupFlg: group_flg,
      vidp,
      voip,
      correct: (price) => list.change(row.place, price),
    }),
  )
  const toChat = () => void Navigator.push('CHAT_DIALOG', { userId: id, avatar, nickname, sex })
  const toPage = () => void Navigator.push('PERSONAL_PAGE', id)
  return (
    <PersonRow
      user={row}
      avatar={
        <FramedAvatar
          avatar={avatar}
          avatarFrame={row.avatar_frame}
          online={row.online === 1}
          size={48}
          onTap={toPage}
        />
      }
      end={
        <>
          <time className={styles.time}>{localText(row.time, shortTime)}</time>
          <div className={styles.buttons}>
            <button type="button" aria-label={isVideo ? '视频通话' : '语音通话'} onClick={() => call()}>
              <img src={picture(isVideo ? 'chat/video_call' : 'chat/voice_call')} alt="" />
            </button>
            <button type="button" aria-label="聊天" onClick={toChat}>
              <img src={picture('chat/chat')} alt="" />
            </button>
          </div>
        </>
      }
    >
      <p className={styles.tip}>{row.tip}</p>
    </PersonRow>
  )
}

/** The user's calls, in two lists: the unanswered ones, and all of them. */
export default observer(function CallRecord({ close }: PageProps) {
  const state = useScreen(() => new CallRecordState())
  const tabs = state.tabs.map(({ title, list }) => ({
    title,
    content: <PagedRows list={list} render={(row) => <Record row={row} list={list} />} />,
  }))
  return (
    <>
      <AppBar title="通话" onBack={() => close()} />
      <TabPager tabs={tabs} index={state.index} onIndex={state.show} />
    </>
  )
})
