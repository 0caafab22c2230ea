import { ON } from '@contract/codes'
import { Navigator } from '@/navigation/navigator'
import { VideoWall } from '@/services/match/wall/videoWall'
import { UserModel } from '@/services/mine/userModel'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { useShield } from '@/ui/shell/useShield'
import { useScreen } from '@/ui/useScreen'
import { AppoListItem, EmptyCard } from './AppoListItem'
import styles from './AppoListView.module.css'
import { NewsLine } from './NewsLine'
import { NotOpen } from './NotOpen'
import { RecordsButton } from './RecordsButton'

const FEWEST = 4

/** One batch of women. Taps are ignored at first, since they were meant for the batch before. */
const Cards = observer(function Cards({ wall }: { wall: VideoWall }) {
  const people = wall.people!
  useShield(true)
  return (
    <div className={styles.cards}>
      {people.map((user, index) => (
        <AppoListItem
          key={user.id}
          user={user}
          isPlaying={index === 0}
          onView={() => void Navigator.push('VIDEO_VIEWER', { index, list: people })}
        />
      ))}
      {Array.from({ length: FEWEST - people.length }, (_, index) => (
        <EmptyCard key={-index} />
      ))}
    </div>
  )
})

const People = observer(function People({ wall }: { wall: VideoWall }) {
  const { people, hasFailed, batch, refresh } = wall
  if (people?.length) return <Cards key={batch} wall={wall} />
  if (hasFailed) return <LoadingPage onRetry={() => void refresh()} />
  if (people) return <NullDataView text="暂时没有人在等视频,换一批看看吧" />
  return (
    <div className={styles.cards} role="status" aria-label="加载中">
      {Array.from({ length: FEWEST }, (_, index) => (
        <EmptyCard key={index} isLoading />
      ))}
    </div>
  )
})

/** The wall of videos, as men see it: one batch of women at a time. */
export const AppoListView = observer(function AppoListView() {
  const wall = useScreen(() => new VideoWall())
  if (UserModel.userInfo?.open_appo !== ON) return <NotOpen />
  return (
    <div className={styles.wall}>
      <h2>真人在线等视频</h2>
      <p className={styles.line}>
        与她一对一视频聊天
        <Icon name="arrow_to_bottom" size={12} />
      </p>
      <NewsLine />
      <People wall={wall} />
      <div className={styles.more}>
        <LGBtn width={281} height={44} titleSize={16} onTap={wall.refresh}>
          <Icon name="refresh" size={18} />
          换一批
        </LGBtn>
        <RecordsButton />
      </div>
    </div>
  )
})
