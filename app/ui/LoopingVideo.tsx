import { type CSSProperties, type MouseEvent, useEffect, useRef, useState } from 'react'
import { COSManager } from '@/services/media/cosManager'
import styles from './LoopingVideo.module.css'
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
  /** The room that a video of these proportions gets. */
  roomFor: (aspectRatio: number) => CSSProperties
  /** False: it is only made ready. */
  isShown?: boolean
}

/** Plays over and over, with sound, as long as nothing covers it. A tap holds it and plays it on, or loads it again where that has failed. */
export function LoopingVideo({ url, cover, aspectRatio, roomFor, isShown = true }: Props) {
  const video = useRef<HTMLVideoElement>(null)
  const [address] = useState(() => COSManager.cosAuth(url))
  const [poster] = useState(() => cover && COSManager.cosAuth(cover))
  const [ratio, setRatio] = useState(aspectRatio)
  const [isReady, setReady] = useState(false)
  const [hasFailed, setFailed] = useState(false)
  const [isPlaying, setPlaying] = useState(true)

  // A browser that wants a tap first refuses: then it stands still, ready for that tap.
  useEffect(() => {
    const element = video.current!
    if (isShown) return void element.play().catch(() => setPlaying(false))
    element.pause()
    element.currentTime = 0
  }, [isShown])
  // The browser keeps what a video has loaded for as long as it has an address.
  useEffect(() => {
    const element = video.current!
    return () => {
      element.removeAttribute('src')
      element.load()
    }
  }, [])

  const goesOn = useRef(false)
  useInSight((isInSight) => {
    const element = video.current!
    if (isInSight) return void (goesOn.current && isShown && element.play().catch(() => setPlaying(false)))
    goesOn.current = !element.paused
    element.pause()
  })

  const tap = (event: MouseEvent) => {
    event.stopPropagation()
    if (isPlaying && !hasFailed) return video.current!.pause()
    if (hasFailed) video.current!.load()
    setFailed(false)
    void video.current!.play().catch(() => setPlaying(false))
  }
  return (
    <div className={styles.video} style={roomFor(ratio)} onClick={tap}>
      <video
        ref={video}
        src={address}
        poster={poster}
        preload="auto"
        loop
        playsInline
        onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) =>
          setRatio(videoWidth / videoHeight)
        }
        onLoadedData={() => setReady(true)}
        onPlay={() => setPlaying(true)}
        onPause={() => setPlaying(false)}
        onError={() => setFailed(true)}
      />
      {hasFailed && <p className={styles.lost}>视频加载失败,点击重试</p>}
      {!isReady && !hasFailed && <Spinner />}
      {isReady && isShown && !isPlaying && !hasFailed && <MediaMark name="pause" label="已暂停" />}
    </div>
  )
}
