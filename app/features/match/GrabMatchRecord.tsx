import type { VideoFlipMaleHistoryItem } from '@contract/records/match'
import { byPageNumber, type Page, PagedList } from '@/core/pagedList'
import { localText } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { Accost } from '@/services/chat/accost'
import { UserAccostRecordModel } from '@/services/chat/peerModels'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { LGBtn } from '@/ui/LGBtn'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import { useScreen } from '@/ui/useScreen'
import styles from './GrabMatchRecord.module.css'

type Met = VideoFlipMaleHistoryItem
type Load = (page: number | null) => Promise<Page<Met, number>>

const PAGE_LENGTH = 15

/** The server sends men all records in one reply. */
export const maleRecord: Load = async () => ({ items: (await Net.videoFlipMaleHistory()).list, next: null })
export const femaleRecord: Load = byPageNumber(
  PAGE_LENGTH,
  async (page) => (await Net.videoFlipFemaleHistory({ page })).list,
)

class RecordState {
  readonly people: PagedList<Met>

  constructor(load: Load) {
    this.people = new PagedList<Met>({
      keyOf: ({ id }) => id,
      async load(cursor) {
        const page = await load(cursor)
        UserAccostRecordModel.parseInfo(page.items.map(({ id, chat_up }) => [id, chat_up === 1 ? 1 : 0]))
        return page
      },
    })
  }

  start(): void {
    void this.people.refresh()
  }
}

/** Opens the chat in place of the records. */
const openChat = (peer: ChatDialogParams) => Navigator.replace('CHAT_DIALOG', peer)

const Person = observer(function Person({ person }: { person: Met }) {
  const { id, avatar, avatar_frame, nickname, sex, group_flg, create_time } = person
  const isOnTop = useIsOnTop()
  const user = { userId: id, avatar, nickname, sex, groupFlg: group_flg }
  return (
    <div className={styles.row}>
      <article className={styles.person}>
        <CommonUserAvatar avatar={avatar} avatarFrame={avatar_frame} size={48} />
        <div className={styles.who}>
          <Nickname user={person} />
          <p>呼叫时间:{localText(create_time)}</p>
        </div>
        <LGBtn
          width={80}
          height={30}
          titleSize={14}
          onTap={() => Accost.onTapAccost(user, 'PERSONAL_PAGE', isOnTop, openChat)}
        >
          {Accost.isGreeted(user) ? '去聊天' : '搭讪'}
        </LGBtn>
      </article>
    </div>
  )
})

/** The records of dial-outs (calls to several women): men see whom they have called, women who has called them. */
export function GrabMatchRecord({ load, close }: { load: Load; close: () => void }) {
  const { people } = useScreen(() => new RecordState(load))
  return (
    <>
      <AppBar title="匹配记录" onBack={() => close()} />
      <PageBody className={styles.list}>
        <PagedRows list={people} render={(person) => <Person person={person} />} />
      </PageBody>
    </>
  )
}
