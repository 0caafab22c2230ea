import { useEffect, useRef, useState } from 'react'
import { COSManager } from '@/services/media/cosManager'
import { KivImg } from '@/ui/KivImg'
import styles from './VideoPreview.module.css'

const PAUSE = 2000

/** Plays a video once and without sound, `PAUSE` milliseconds after it has loaded. */
function SilentVideo({ url }: { url: string }) {
  const video = useRef<HTMLVideoElement>(null)
  const [address] = useState(() => COSManager.cosAuth(url))
  const [isPlaying, setPlaying] = useState(false)
  const [isReady, setReady] = useState(false)
  useEffect(() => {
    if (!isReady) return
    const timer = setTimeout(() => void video.current!.play().catch(() => {}), PAUSE)
    return () => clearTimeout(timer)
  }, [isReady])
  useEffect(() => {
    const element = video.current!
    return () => {
      element.removeAttribute('src')
      element.load()
    }
  }, [])
  return (
    <video
      ref={video}
      className={isPlaying ? styles.playing : styles.video}
      src={address}
      muted
      playsInline
      disablePictureInPicture
      onLoadedMetadata={() => setReady(true)}
      onPlaying={() => setPlaying(true)}
      onPause={() => setPlaying(false)}
      onEnded={() => setPlaying(false)}
    />
  )
}

/** The cover of a video and, if `url` is given, the video itself while it plays. */
export const VideoPreview = ({ cover, url }: { cover: string; url: string | null }) => (
  <>
    <KivImg url={cover} />
    {url && <SilentVideo key={url} url={url} />}
  </>
)
