import { VIDEO } from '@contract/codes'
import type { UserSimpleListItem } from '@contract/records/discovery'
import { byPageNumber, PagedList } from '@/core/pagedList'
import type { PageProps } from '@/navigation/routeTable'
import { grab } from '@/services/match/matchCalls'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { picture } from '@/ui/picture'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './GrabChatList.module.css'
import { MatchPrice } from './MatchPrice'

const PAGE_LENGTH = 15

class GrabChatListState {
  readonly men: PagedList<UserSimpleListItem>

  constructor(private readonly type: number) {
    this.men = new PagedList<UserSimpleListItem>({
      keyOf: ({ id }) => id,
      load: byPageNumber(PAGE_LENGTH, async (page) => (await Net.grabList({ type, page })).list),
    })
  }

  start(): void {
    void this.men.refresh()
  }

  /** Accepts a man, then reloads the list: he and the men whom other women have accepted are no longer in it. */
  readonly toGrabChat = async (id: number) => {
    await grab(this.type, id)
    void this.men.refresh()
  }
}

interface ManProps {
  man: UserSimpleListItem
  type: number
  onTap: () => void
  isRunning: boolean
}

const Man = ({ man: { avatar, avatar_frame, coin }, type, onTap, isRunning }: ManProps) => (
  <div className={styles.row}>
    <article className={styles.man}>
      <CommonUserAvatar avatar={avatar} avatarFrame={avatar_frame} size={48} />
      <div className={styles.wish}>
        用户发起{type === VIDEO ? '视频' : '语音'}匹配
        <MatchPrice type={type} coin={coin} />
      </div>
      <button type="button" aria-label="接听" disabled={isRunning} onClick={onTap}>
        <img src={picture('grabChat/icon_grab')} alt="" />
      </button>
    </article>
  </div>
)

/** The men who are looking for a match of one type. A tap connects the woman to that man immediately. */
export default function GrabChatList({ args: type, close }: PageProps<number>) {
  const { men, toGrabChat } = useScreen(() => new GrabChatListState(type))
  const [take, isRunning] = useRunning(toGrabChat)
  return (
    <>
      <AppBar title="匹配列表" onBack={() => close()} />
      <PageBody className={styles.list}>
        <PagedRows
          list={men}
          render={(man) => <Man man={man} type={type} onTap={() => take(man.id)} isRunning={isRunning} />}
        />
      </PageBody>
    </>
  )
}
