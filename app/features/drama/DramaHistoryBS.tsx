import type { DramaItem } from '@contract/records/drama'
import { useEffect } from 'react'
import type { PopupProps } from '@/navigation/present'
import { DramaManager } from '@/services/drama/dramaManager'
import { DramaNotifier } from '@/services/drama/dramaNotifier'
import { KivImg } from '@/ui/KivImg'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { ListEnd } from '@/ui/PagedRows'
import { PullToRefresh } from '@/ui/PullToRefresh'
import styles from './DramaHistoryBS.module.css'

/** The dramas that the user has watched. After a tap on one of them, the page beneath shows it. */
export default observer(function DramaHistoryBS({ close }: PopupProps<DramaItem>) {
  const { history } = DramaManager
  useEffect(() => void DramaManager.history.refresh(), [])
  const pickDrama = (drama: DramaItem) => {
    DramaNotifier.replaceDrama(drama)
    close(drama)
  }
  return (
    <div className={styles.sheet}>
      <h2 className={styles.head}>观看历史</h2>
      <div className={styles.room}>
        <PullToRefresh onRefresh={history.refresh}>
          <div className={styles.dramas}>
            {history.items.map((drama) => (
              <button key={drama.id} type="button" className={styles.drama} onClick={() => pickDrama(drama)}>
                <KivImg url={drama.cover} />
                <span className={styles.words}>
                  <b>{drama.name}</b>总{drama.num}集
                  <br />
                  #当前第{drama.episodes}集#
                </span>
              </button>
            ))}
          </div>
          {history.isEmpty && !history.hasFailed ? <NullDataView /> : <ListEnd list={history} />}
        </PullToRefresh>
      </div>
    </div>
  )
})
