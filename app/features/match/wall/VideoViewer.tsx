import { useEffect, useState } from 'react'
import type { PageProps, VideoViewerParams } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { FloatingBack } from '@/ui/FloatingBack'
import { SwipedPages } from '@/ui/SwipedPages'
import styles from './VideoViewer.module.css'
import { VideoViewerAppo } from './VideoViewerAppo'

/** The videos of the wall, one on each screen. At most two are loaded: the one in view, and the next. */
export default function VideoViewer({ args: { index, list }, close }: PageProps<VideoViewerParams>) {
  const [current, setCurrent] = useState(index)
  useEffect(() => VoicePlayer.fprStop(), [])
  return (
    <div className={styles.viewer}>
      <SwipedPages
        items={list}
        index={current}
        onIndex={setCurrent}
        render={(user, place) => (
          <VideoViewerAppo
            user={user}
            isShown={place === current}
            isHeld={place === current || place === current + 1}
            close={() => close()}
          />
        )}
      />
      <FloatingBack onBack={() => close()} />
    </div>
  )
}
