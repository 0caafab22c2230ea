import type { AppoRspItem } from '@contract/records/match'
import { ReportEnum } from '@/core/enums'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { Accost } from '@/services/chat/accost'
import { ReportManager } from '@/services/main/reportManager'
import { priceText } from '@/services/match/wall/prices'
import { callByVideo } from '@/services/match/wall/videoCall'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PlayingVideo } from '@/ui/PlayingVideo'
import { Nickname } from '@/ui/Nickname'
import { RockAni } from '@/ui/RockAni'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import styles from './VideoViewerAppo.module.css'

const WIDEST = 2

/**
 * The size of a video: as wide as the screen and as high as its ratio requires, but at least half as high as wide, and
 * never higher than the screen.
 */
const roomFor = (ratio: number) => ({
  width: '100%',
  height: `min(100cqh, ${100 / Math.min(WIDEST, ratio)}cqw)`,
})

interface Props {
  user: AppoRspItem
  isShown: boolean
  /** Whether the video is loaded: it is in view, or comes next. */
  isHeld: boolean
  /** Closes the viewer, even if another page covers it. */
  close: () => void
}

/** The video of a woman on the wall, with her name, and buttons that greet and call her. */
export const VideoViewerAppo = observer(function VideoViewerAppo({ user, isShown, isHeld, close }: Props) {
  const { id, nickname, avatar, sex, intro, resource, cover_resource, size } = user
  const isOnTop = useIsOnTop()
  const peer = { userId: id, avatar, nickname, sex }
  const isGreeted = Accost.isGreeted(peer)
  const openChat = (params: ChatDialogParams) => {
    void Navigator.push('CHAT_DIALOG', params)
    close()
  }
  const [greet, isGreeting] = useRunning(() => Accost.onTapAccost(peer, 'VIDEO_APPO', isOnTop, openChat))
  const call = async () => {
    ReportManager.report(ReportEnum.APPO_CALL)
    if (await callByVideo(id, { isWanted: isOnTop })) close()
  }
  return (
    <>
      {isHeld && (
        <PlayingVideo
          url={resource}
          cover={cover_resource}
          aspectRatio={size || 1}
          roomFor={roomFor}
          isShown={isShown}
        />
      )}
      <span className={styles.waits}>等待呼叫</span>
      <div className={styles.foot}>
        <div className={styles.who}>
          <KivImg
            url={avatar}
            width={48}
            height={48}
            radius={10}
            onTap={() => Navigator.replace('PERSONAL_PAGE', id)}
          />
          <div>
            <Nickname style={2} user={user} />
            <p>{intro}</p>
          </div>
        </div>
        <button
          type="button"
          className={cx(styles.greet, isGreeted && styles.greeted, isGreeting && styles.running)}
          onClick={() => greet()}
        >
          <Icon name={isGreeted ? 'message' : 'greet'} size={30} />
          {isGreeted ? '私信' : '搭讪'}
        </button>
        <div className={styles.call}>
          <LGBtn height={52} titleSize={16} colors={['#ff74cb', '#ff6082']} onTap={call}>
            <RockAni>
              <Icon name="video" size={26} />
            </RockAni>
            <span>
              与TA亲密视频
              <small>
                {UserModel.haveFreeAppoCall ? '' : '接通后'}
                {priceText(id)}
              </small>
            </span>
          </LGBtn>
        </div>
      </div>
    </>
  )
})
