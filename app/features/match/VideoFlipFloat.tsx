import type { VideoFlipMatchSignal } from '@contract/records/signals'
import { answerFlip, FlipOffers } from '@/services/match/matchCalls'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import styles from './cards.module.css'

const MOST = 3

function VideoFlipFloatItem({ offer }: { offer: VideoFlipMatchSignal }) {
  const [tap, isRunning] = useRunning(() => answerFlip(offer))
  return (
    <article className={styles.flip}>
      <KivImg url={offer.avatar} width={40} height={40} radius={10} />
      <div>
        <b>{offer.nickname}</b>
        <p>发起视频通话</p>
      </div>
      <button type="button" disabled={isRunning} onClick={() => tap()}>
        接听
      </button>
    </article>
  )
}

/** Men who are calling several women at the same time, the newest at the bottom. Cards that do not fit are hidden. */
export const VideoFlipFloat = observer(function VideoFlipFloat() {
  const { list } = FlipOffers
  if (list.length === 0) return null
  return (
    <aside className={styles.flips}>
      {list.slice(0, MOST).map((offer) => (
        <VideoFlipFloatItem key={offer.to_user_id} offer={offer} />
      ))}
    </aside>
  )
})
