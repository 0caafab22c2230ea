import { type UIEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { PageProps, VideoViewerParams } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { FloatingBack } from '@/ui/FloatingBack'
import styles from './VideoViewer.module.css'
import { VideoViewerAppo } from './VideoViewerAppo'

/** The videos of the wall, one on each screen. Two at most are held: the one that shows, and the next one. */
export default function VideoViewer({ args: { index, list }, close }: PageProps<VideoViewerParams>) {
  const pages = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(index)
  useEffect(() => VoicePlayer.fprStop(), [])
  useLayoutEffect(() => {
    const element = pages.current!
    element.scrollTop = index * element.clientHeight
  }, [index])
  const scrolled = ({ currentTarget: { scrollTop, clientHeight } }: UIEvent<HTMLElement>) =>
    setCurrent(Math.round(scrollTop / clientHeight))
  return (
    <div className={styles.viewer}>
      <div ref={pages} className={styles.pages} onScroll={scrolled}>
        {list.map((user, place) => (
          <section key={user.id} className={styles.page} inert={place !== current}>
            {Math.abs(place - current) <= 1 && (
              <VideoViewerAppo
                user={user}
                isShown={place === current}
                isHeld={place === current || place === current + 1}
                close={() => close()}
              />
            )}
          </section>
        ))}
      </div>
      <FloatingBack onBack={() => close()} />
    </div>
  )
}
