import { ActivityManager, canShowActivityEntry } from '@/services/activity/activityManager'
import { Floating } from '@/ui/Floating'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { Turning } from '@/ui/Turning'
import styles from './ActivityEntrance.module.css'

const PAUSE = 3000

/** The running activities, one after the other, at the edge of some tabs and of chats. */
export default observer(function ActivityEntrance() {
  const { list, open } = ActivityManager
  return (
    <Floating top={150} bottom={180} aboveFoot isHidden={!canShowActivityEntry()}>
      {list.length > 0 && (
        <div className={styles.entrance}>
          <Turning
            items={list}
            keyOf={(activity) => list.indexOf(activity)}
            pause={PAUSE}
            render={(activity) => (
              <button
                type="button"
                className={styles.activity}
                aria-label="活动"
                onClick={() => open(activity)}
              >
                <KivImg url={activity.pic} hideLoading />
              </button>
            )}
          />
        </div>
      )}
    </Floating>
  )
})
