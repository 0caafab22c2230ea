import { MALE, ON } from '@contract/codes'
import type { AppoRspItem } from '@contract/records/match'
import { Toast } from '@/navigation/toast'
import { priceText } from '@/services/match/wall/prices'
import { callByVideo } from '@/services/match/wall/videoCall'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import styles from './AppoListItem.module.css'
import { VideoPreview } from './VideoPreview'

const WAITS = 1
const FREE = 1

/** Fills a place of the wall for which there is no woman. */
export const EmptyCard = ({ isLoading }: { isLoading?: boolean }) => (
  <div className={cx(styles.card, styles.empty, isLoading && styles.loading)} />
)

interface Props {
  user: AppoRspItem
  /** Whether her video plays, once and without sound. */
  isPlaying: boolean
  onView: () => void
}

/** A woman on the wall. A tap shows her video in full size; the button calls her. */
export const AppoListItem = observer(function AppoListItem({ user, isPlaying, onView }: Props) {
  const { id, nickname, sex, online, free, resource, cover_resource } = user
  const isOnTop = useIsOnTop()
  const [call] = useRunning(() => {
    if (sex === MALE && UserModel.userInfo?.open_appo !== ON)
      return Toast.show('请先去收费设置开启速配哦~', 'bottom')
    return callByVideo(id, { isWanted: isOnTop }).then(() => {})
  })
  return (
    <article className={styles.card}>
      <button
        type="button"
        className={styles.view}
        aria-label={`看${nickname}的视频`}
        onClick={() => sex !== MALE && onView()}
      >
        <VideoPreview cover={cover_resource} url={isPlaying ? resource : null} />
      </button>
      {online === WAITS && <span className={styles.waits}>等待呼叫</span>}
      {free === FREE && UserModel.haveFreeAppoCall && <span className={styles.free}>免费</span>}
      <div className={styles.about}>
        <b>{nickname}</b>
        {priceText(id)}
      </div>
      <button type="button" className={styles.dial} aria-label={`呼叫${nickname}`} onClick={() => call()}>
        <Icon name="video" size={24} />
      </button>
    </article>
  )
})
