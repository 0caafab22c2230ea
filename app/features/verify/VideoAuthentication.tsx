/*
 * Shows either the form for uploading a video or the state of the submitted one, for whichever
 * `OwnVideo` it is given. The video's key selects the check, while `picked`, `upload` and
 * `isRenewing` on the shared object hold what the user is doing. `Result` sets `isRenewing` to
 * switch to `Upload`; the status from `ChecksPage` can overrule that flag in both directions.
 */
import { REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import { Navigator } from '@/navigation/navigator'
import type { OwnVideo } from '@/services/verify/ownVideo'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { MediaMark } from '@/ui/MediaMark'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useShield } from '@/ui/shell/useShield'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { ChecksPage } from './ChecksPage'
import { CheckState } from './CheckState'
import styles from './VideoAuthentication.module.css'

interface Props {
  title: string
  video: OwnVideo
  close: () => void
}

const RULES = [
  '1、请本人出境，以上半身为佳',
  '2、视频勿横屏或拼接，无需过多动效，可适当美颜',
  '3、视频时长10~30秒，画面清晰，视频优质，审核成功率更高哦',
  '4、严禁出现色情，淫秽，政治，赌博等违反国家法律法规内容，一经发现将封停账号！',
]

/** The card is at least this many times as wide as high, also for upright videos. */
const FLATTEST = 1.5

/** The progress of an upload, or that it has failed. */
const Way = observer(function Way({ video }: { video: OwnVideo }) {
  // Without an upload all three values are undefined and nothing is drawn. Failure is tested
  // first, because a failed upload need not be running any more.
  const { isRunning, hasFailed, progress } = video.upload ?? {}
  if (hasFailed) return <span className={styles.way}>上传失败，请重试</span>
  if (!isRunning) return null
  // No progress yet, or 0, reads as compressing. The factor 99 keeps a running upload below 100%:
  // 0.5 gives 49%, and 1 gives 99%.
  const text = progress ? `上传中 ${Math.floor(progress * 99)}%` : '视频压缩中'
  return (
    <span className={styles.way} role="status">
      {text}
    </span>
  )
})

const Upload = observer(function Upload({ video }: { video: OwnVideo }) {
  // The preview comes from the picked video, so it is visible before anything is uploaded. While
  // the upload runs, the tile is disabled and no other video can be chosen.
  const { picked, upload } = video
  const [pick] = useRunning(video.pick)
  useShield(true)
  return (
    <PageBody className={styles.page}>
      <p className={styles.lead}>给对方留下第一印象，非常重要，请认真上传</p>
      <button
        type="button"
        className={styles.tile}
        aria-label={picked ? '换一个视频' : '点击选择视频'}
        disabled={upload?.isRunning}
        onClick={() => pick()}
      >
        {picked && <img src={picked.preview} alt="" />}
        {picked ? (
          <MediaMark name="play" />
        ) : (
          <>
            <Icon name="play_circle" size={60} />
            点击选择视频
          </>
        )}
        <Way video={video} />
      </button>
      <div className={styles.rules}>
        <p>认证要求:</p>
        {RULES.map((rule) => (
          <p key={rule}>{rule}</p>
        ))}
      </div>
      <LGBtn onTap={video.submit}>提交审核</LGBtn>
    </PageBody>
  )
})

function Result({ item, video, close }: { item: UserIdentifyItem; video: OwnVideo; close: () => void }) {
  const { status, resource, cover_resource, size } = item
  // A missing or zero size counts as square. The viewer gets the real ratio, while the card is
  // never narrower than `FLATTEST`: a size of 0.56 gives a card of 1.5, and a size of 1.8 gives
  // 1.8 for both.
  const ratio = size || 1
  const play = () => void Navigator.push('VIDEO_VIEWER_COMMON', { url: resource ?? '', aspectRatio: ratio })
  return (
    <PageBody className={styles.page}>
      <button
        type="button"
        className={styles.card}
        style={{ aspectRatio: Math.max(FLATTEST, ratio) }}
        aria-label="播放视频"
        onClick={play}
      >
        <KivImg url={cover_resource ?? ''} />
        <MediaMark name="play" />
      </button>
      <CheckState item={item} />
      {status === REVIEWING ? (
        <LGBtn onTap={close}>我知道了</LGBtn>
      ) : (
        <LGBtn onTap={() => void (video.isRenewing = true)}>
          {status === REFUSED ? '重新上传' : '换个新的'}
        </LGBtn>
      )}
    </PageBody>
  )
}

/** The check of one of the user's videos: its state, or the form for a new video. */
export const VideoAuthentication = observer(function VideoAuthentication({ title, video, close }: Props) {
  useScreen(() => ({
    // The page begins with the state of the video that the server has, unless the user has already chosen a new one.
    start: () => void (video.isRenewing = video.picked !== null),
  }))
  return (
    <ChecksPage title={title} close={close}>
      {(checks) => {
        const item = checks[video.key]
        // Status 0 always opens the form, as there is no video to show, and REVIEWING never does,
        // even if `isRenewing` is still set. Only the other statuses follow the flag.
        const isOpen = item.status === 0 || (item.status !== REVIEWING && video.isRenewing)
        return isOpen ? <Upload video={video} /> : <Result item={item} video={video} close={close} />
      }}
    </ChecksPage>
  )
})
