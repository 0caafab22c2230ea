import { useEffect, useRef, useState } from 'react'
import type { ImgViewerParams, PageProps } from '@/navigation/routeTable'
import { COSManager } from '@/services/media/cosManager'
import { withCurrentAvatar } from '@/services/defaultAvatar'
import { Spinner } from '@/ui/Spinner'
import { ViewerGestures } from './gestures'
import styles from './ImgViewer.module.css'

const RETRIES = 3
const PAUSE = 100

function Picture({ url }: { url: string }) {
  const [attempt, setAttempt] = useState(0)
  const [isLoaded, setLoaded] = useState(false)
  if (attempt > RETRIES) return <p className={styles.lost}>图片加载失败</p>
  return (
    <>
      {!isLoaded && <Spinner />}
      <img
        key={attempt}
        className={isLoaded ? styles.picture : styles.coming}
        src={COSManager.cosAuth(withCurrentAvatar(url))}
        alt=""
        draggable={false}
        onLoad={() => setLoaded(true)}
        onError={() => setTimeout(() => setAttempt(attempt + 1), PAUSE)}
      />
    </>
  )
}

/** Pictures on the whole screen, one beside the other. A tap closes the page. */
export default function ImgViewer({ args: { index: first, urls }, close }: PageProps<ImgViewerParams>) {
  const frame = useRef<HTMLDivElement>(null)
  const track = useRef<HTMLDivElement>(null)
  const [index, setIndex] = useState(first)
  const [leave] = useState(() => () => close())
  useEffect(() => {
    const gestures = new ViewerGestures(frame.current!, track.current!, {
      index: first,
      onClose: leave,
      onIndex(shown) {
        console.info(`当前第${shown}页`)
        setIndex(shown)
      },
    })
    return () => gestures.dispose()
  }, [first, leave])
  return (
    <div ref={frame} className={styles.frame}>
      <div ref={track} className={styles.track}>
        {urls.map((url, at) => (
          <div key={at} className={styles.slide} aria-hidden={at !== index}>
            <div className={styles.view}>{Math.abs(at - index) <= 1 && <Picture url={url} />}</div>
          </div>
        ))}
      </div>
    </div>
  )
}
