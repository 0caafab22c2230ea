import {
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  useCallback,
  useEffect,
  useRef,
  useState,
} from 'react'
import { layers } from '@/navigation/layers'
import { CallManager } from '@/services/call/callManager'
import { COSManager } from '@/services/media/cosManager'
import styles from './PlayingVideo.module.css'
import { MediaMark } from './MediaMark'
import { useInSight } from './shell/useInSight'
import { Spinner } from './Spinner'

interface Props {
  /** The address as the server gave it. */
  url: string
  /** A picture that is shown until the video has loaded. */
  cover?: string
  /** Width divided by height, or a guess: it sets the size until the video has loaded. */
  aspectRatio: number
  /** Gives the size of a video with this ratio. If left out, the video is as large as fits. */
  roomFor?: (aspectRatio: number) => CSSProperties
  /** If false, the video is loaded, but does not play yet. */
  isShown?: boolean
  /** The first frame of the video has loaded. */
  onReady?: () => void
  /** The video has ended. Without `onEnded`, it is repeated, and starts from the beginning each time it is shown. */
  onEnded?: () => void
  /** Drawn over the video while it is paused. */
  held?: ReactNode
}

/** The largest size that fits, without black bars: a tap beside the picture must reach the page, not the video. */
const fitting = (ratio: number) => ({ width: `min(100cqw, ${ratio * 100}cqh)`, aspectRatio: ratio })

/**
 * Whether a dialog covers the video, such as the notice that the app is used in another window. Sheets do not count,
 * since they leave a part of the video free.
 */
const isUnderDialog = () => layers.top?.options.look === 'dialog'

const PAUSED = <MediaMark name="pause" label="已暂停" />

/** Plays a video with sound while its page is in sight. A tap pauses or continues it, or reloads it after a failure. */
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
      // The signed address may have expired.
      element.src = COSManager.cosAuth(url)
      element.currentTime = currentTime
      setFailed(false)
    }
    // Some browsers refuse to play before the first tap. The video is then paused, and a tap starts it.
    element.play().catch(() => setPlaying(false))
  }, [url])
  const goesOn = useRef(false)
  const isInSight = useInSight((isInSight) => {
    const element = video.current!
    if (!isInSight) {
      goesOn.current = !element.paused
      element.pause()
    } else if (goesOn.current && isShown) {
      // During a call in the small window, the video stays paused: the user has to hear the peer.
      if (CallManager.call) setPlaying(false)
      else play()
    }
  }, isUnderDialog)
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
  // The browser frees the memory of a video only when the element has no address.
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
