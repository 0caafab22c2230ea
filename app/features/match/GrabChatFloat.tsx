import { VIDEO } from '@contract/codes'
import type { GrabMatchInfo } from '@contract/records/signals'
import { Navigator } from '@/navigation/navigator'
import { grab, GrabOffers } from '@/services/match/matchCalls'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useRunning } from '@/ui/useRunning'
import styles from './cards.module.css'
import { MatchPrice } from './MatchPrice'

const MOST = 3

/** A man who is looking for a match. The woman does not see who he is before she has accepted. */
function GrabChatFloatItem({ offer: { type, to_user_id, coin } }: { offer: GrabMatchInfo }) {
  const [tap, isRunning] = useRunning(() => grab(type, to_user_id))
  return (
    <article className={styles.grab}>
      <div>
        用户发起{type === VIDEO ? '视频' : '语音'}匹配
        <MatchPrice type={type} coin={coin} />
      </div>
      <button type="button" aria-label="接听" disabled={isRunning} onClick={() => tap()}>
        <img src={picture('grabChat/icon_grab')} alt="" />
      </button>
    </article>
  )
}

/** The men who have just started to look for a match, the latest at the bottom. */
export const GrabChatFloat = observer(function GrabChatFloat() {
  const { list } = GrabOffers
  if (list.length === 0) return null
  return (
    <aside className={styles.grabs}>
      {list
        .slice(0, MOST)
        .toReversed()
        .map((offer) => (
          <GrabChatFloatItem key={offer.to_user_id} offer={offer} />
        ))}
      {list.length >= MOST && (
        <button
          type="button"
          className={styles.more}
          onClick={() => void Navigator.push('GRAB_LIST', list[0]!.type)}
        >
          <Icon name="arrow_to_bottom" size={16} />
          <span>查看更多</span>
        </button>
      )}
    </aside>
  )
})
