import type { DramaItem } from '@contract/records/drama'
import { useEffect } from 'react'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { DramaPlayer } from '@/services/drama/dramaPlayer'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { PlayingVideo } from '@/ui/PlayingVideo'
import { useScreen } from '@/ui/useScreen'
import styles from './DramaItemView.module.css'

/** Width divided by height of most episodes. Each video has this shape until its real size is known. */
const UPRIGHT = 9 / 16

interface Props {
  drama: DramaItem
  /** Whether the drama is on the screen. If not, its episode is only loaded. */
  isShown: boolean
}

/** One drama: the current episode, with buttons for the other episodes. */
export const DramaItemView = observer(function DramaItemView({ drama, isShown }: Props) {
  const player = useScreen(() => new DramaPlayer(drama))
  const { episode, round, isReady, address, isOpen, checkCanPlay, lastEpisode, nextEpisode } = player
  useEffect(() => player.show(isShown), [player, isShown])
  const openPublisher = () => {
    if (drama.sex !== Global.sex) void Navigator.push('PERSONAL_PAGE', drama.user_id)
  }
  const held = (
    <span className={styles.held}>
      <Icon name="play_circle" size={80} label="播放" />
    </span>
  )
  return (
    <>
      {isOpen(episode) ? (
        <PlayingVideo
          key={`${episode} ${round}`}
          url={address}
          aspectRatio={UPRIGHT}
          isShown={isShown}
          onReady={() => (player.isReady = true)}
          onEnded={player.finish}
          held={held}
        />
      ) : (
        <button type="button" className={styles.closed} onClick={() => checkCanPlay(episode)}>
          <KivImg url={drama.cover} />
          {held}
        </button>
      )}
      <div className={styles.foot}>
        <button type="button" className={styles.episodes} onClick={player.openEpisodeList}>
          查看完整剧集 &gt;
        </button>
        <p>
          @{drama.nickname}
          <br />《{drama.name}》 #第{episode}集#
        </p>
      </div>
      <div className={styles.side}>
        <button
          type="button"
          aria-label="上一集"
          disabled={!isReady || episode <= 1}
          onClick={() => lastEpisode()}
        >
          <Icon name="previous" size={50} />
        </button>
        <button
          type="button"
          aria-label="下一集"
          disabled={!isReady || episode >= drama.num}
          onClick={() => nextEpisode()}
        >
          <Icon name="next" size={50} />
        </button>
        <KivImg url={drama.avatar} width={50} height={50} radius={25} onTap={openPublisher} />
      </div>
    </>
  )
})
