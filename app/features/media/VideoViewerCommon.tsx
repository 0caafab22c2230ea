import { useEffect } from 'react'
import type { PageProps, VideoViewerCommonParams } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { FloatingBack } from '@/ui/FloatingBack'
import { PlayingVideo } from '@/ui/PlayingVideo'
import styles from './VideoViewerCommon.module.css'

/** One video on the whole screen. A tap beside it closes the page. */
export default function VideoViewerCommon({ args, close }: PageProps<VideoViewerCommonParams>) {
  useEffect(() => VoicePlayer.fprStop(), [])
  return (
    <div className={styles.page} onClick={() => close()}>
      <PlayingVideo url={args.url} aspectRatio={args.aspectRatio} />
      <FloatingBack onBack={() => close()} />
    </div>
  )
}
