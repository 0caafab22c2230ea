import { useLayoutEffect } from 'react'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { DramaManager } from '@/services/drama/dramaManager'
import { DramaNotifier } from '@/services/drama/dramaNotifier'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { giveWebToken } from '@/services/web/webToken'
import { FloatingBack } from '@/ui/FloatingBack'
import { Icon } from '@/ui/Icon'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { ListEnd } from '@/ui/PagedRows'
import { SwipedPages } from '@/ui/SwipedPages'
import { DramaItemView } from './DramaItemView'
import styles from './DramaPage.module.css'

/** The short dramas, one on each screen. */
export default observer(function DramaPage({ close }: PageProps) {
  const { list } = DramaManager
  const { dramas, curPage } = DramaNotifier
  useLayoutEffect(() => {
    // Sets a cookie before any video is requested: the server uses it to check whether the user is a VIP member.
    giveWebToken()
    VoicePlayer.fprStop()
    DramaNotifier.curPage = 0
    if (DramaManager.list.items.length === 0) void DramaManager.list.refresh()
  }, [])
  return (
    <div className={styles.page}>
      <SwipedPages
        items={dramas}
        index={curPage}
        onIndex={(place) => (DramaNotifier.curPage = place)}
        onRefresh={DramaNotifier.refresh}
        render={(drama, place) => <DramaItemView key={drama.id} drama={drama} isShown={place === curPage} />}
        end={list.isEmpty && !list.hasFailed ? <NullDataView /> : <ListEnd list={list} />}
        isEndHeld={list.hasFailed}
      />
      <FloatingBack onBack={() => close()} />
      <button
        type="button"
        className={styles.history}
        aria-label="观看历史"
        onClick={() => void Popup.showDramaHistoryBS()}
      >
        <Icon name="clock" size={26} />
      </button>
    </div>
  )
})
