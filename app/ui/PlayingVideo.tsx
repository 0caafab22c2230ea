import {
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  useCallback,
  useEffect,
  useRef,
  useState,
} from 'react'
import { CallManager } from '@/services/call/callManager'
import { COSManager } from '@/services/media/cosManager'
import styles from './PlayingVideo.module.css'
import { MediaMark } from './MediaMark'
import { useInSight } from './shell/useInSight'
import { Spinner } from './Spinner'

interface Props {
  /** The address as the server gave it. */
  url: string
  /** A picture that stands there until the video does. */
  cover?: string
  /** Width by height, as far as it is known: the video takes this much room until it is there. */
  aspectRatio: number
  /** The room that a video of these proportions gets. Without this it is as large as fits. */
  roomFor?: (aspectRatio: number) => CSSProperties
  /** False: it is only made ready. */
  isShown?: boolean
  /** Its first picture is there. */
  onReady?: () => void
  /** It has played to its end. Without this it plays over and over, and begins anew each time it is shown. */
  onEnded?: () => void
  /** Stands on it while it is held. */
  held?: ReactNode
}

/** No larger than the picture: what is beside it belongs to the page. */
const fitting = (ratio: number) => ({ width: `min(100cqw, ${ratio * 100}cqh)`, aspectRatio: ratio })

const PAUSED = <MediaMark name="pause" label="已暂停" />

/** Plays with sound as long as nothing covers it. A tap holds it, plays it on, or loads it again after a failure. */
export function PlayingVideo({
  url,
  cover,
  aspectRatio,
  roomFor = fitting,
  isShown = true,
  onReady,
  onEnded,
  held = PAUSED,
}: Props) {
  const video = useRef<HTMLVideoElement>(null)
  const [address] = useState(() => COSManager.cosAuth(url))
  const [poster] = useState(() => cover && COSManager.cosAuth(cover))
  const [ratio, setRatio] = useState(aspectRatio)
  const [isReady, setReady] = useState(false)
  const [hasFailed, setFailed] = useState(false)
  const [isPlaying, setPlaying] = useState(true)

  const play = useCallback(() => {
    const element = video.current!
    if (element.error) {
      const { currentTime } = element
      // What it had may have expired.
      element.src = COSManager.cosAuth(url)
      element.currentTime = currentTime
      setFailed(false)
    }
    // A browser that wants a tap first refuses: then it stands still, ready for that tap.
    element.play().catch(() => setPlaying(false))
  }, [url])
  const goesOn = useRef(false)
  const isInSight = useInSight((isInSight) => {
    const element = video.current!
    // Whoever goes on with his call in the small window hears the peer.
    if (isInSight) return void (goesOn.current && isShown && !CallManager.call && play())
    goesOn.current = !element.paused
    element.pause()
  })
  const isLooping = !onEnded
  useEffect(() => {
    const element = video.current!
    if (isShown) {
      goesOn.current = true
      return void (isInSight() && play())
    }
    element.pause()
    if (isLooping) element.currentTime = 0
  }, [isShown, isInSight, isLooping, play])
  // The browser keeps what a video has loaded for as long as it has an address.
  useEffect(() => {
    const element = video.current!
    return () => {
      element.removeAttribute('src')
      element.load()
    }
  }, [])

  const tap = (event: MouseEvent) => {
    event.stopPropagation()
    if (isPlaying && !hasFailed) video.current!.pause()
    else play()
  }
  return (
    <div className={styles.video} style={roomFor(ratio)} onClick={tap}>
      <video
        ref={video}
        src={address}
        poster={poster}
        preload="auto"
        loop={isLooping}
        playsInline
        disablePictureInPicture
        onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) =>
          setRatio(videoWidth / videoHeight)
        }
        onLoadedData={() => {
          setReady(true)
          onReady?.()
        }}
        onPlay={() => setPlaying(true)}
        onPause={() => setPlaying(false)}
        onEnded={onEnded}
        onError={() => setFailed(true)}
      />
      {hasFailed && <p className={styles.lost}>视频加载失败,点击重试</p>}
      {!isReady && isPlaying && !hasFailed && <Spinner />}
      {isShown && !isPlaying && !hasFailed && held}
    </div>
  )
}
