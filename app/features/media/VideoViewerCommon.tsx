import { useEffect, useRef, useState } from 'react'
import type { PageProps, VideoViewerCommonParams } from '@/navigation/routeTable'
import { COSManager } from '@/services/media/cosManager'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { FloatingBack } from '@/ui/FloatingBack'
import { MediaMark } from '@/ui/MediaMark'
import { Spinner } from '@/ui/Spinner'
import styles from './VideoViewerCommon.module.css'

/** One video on the whole screen, over and over. A tap holds it and plays it on; a tap beside it closes the page. */
export default function VideoViewerCommon({ args, close }: PageProps<VideoViewerCommonParams>) {
  const video = useRef<HTMLVideoElement>(null)
  const [address] = useState(() => COSManager.cosAuth(args.url))
  const [ratio, setRatio] = useState(args.aspectRatio)
  const [isReady, setReady] = useState(false)
  const [hasFailed, setFailed] = useState(false)
  const [isPlaying, setPlaying] = useState(true)

  // A browser that wants a tap first refuses: then it stands still, ready for that tap.
  const play = () => void video.current!.play().catch(() => setPlaying(false))
  useEffect(play, [])
  useEffect(() => VoicePlayer.fprStop(), [])

  return (
    <div className={styles.page} onClick={() => close()}>
      <div
        className={styles.video}
        style={{ width: `min(100cqw, ${ratio * 100}cqh)`, aspectRatio: ratio }}
        onClick={(event) => {
          event.stopPropagation()
          if (isPlaying) video.current!.pause()
          else play()
        }}
      >
        <video
          ref={video}
          src={address}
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
        {hasFailed && <p className={styles.lost}>视频加载失败</p>}
        {!isReady && !hasFailed && <Spinner />}
        {isReady && !isPlaying && <MediaMark name="pause" label="已暂停" />}
      </div>
      <FloatingBack onBack={() => close()} />
    </div>
  )
}
