import { useEffect } from 'react'
import type { PageProps, VideoViewerCommonParams } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { FloatingBack } from '@/ui/FloatingBack'
import { LoopingVideo } from '@/ui/LoopingVideo'
import styles from './VideoViewerCommon.module.css'

/** As large as fits, and no larger than the picture: what is beside it belongs to the page. */
const fitting = (ratio: number) => ({ width: `min(100cqw, ${ratio * 100}cqh)`, aspectRatio: ratio })

/** One video on the whole screen. A tap beside it closes the page. */
export default function VideoViewerCommon({ args, close }: PageProps<VideoViewerCommonParams>) {
  useEffect(() => VoicePlayer.fprStop(), [])
  return (
    <div className={styles.page} onClick={() => close()}>
      <LoopingVideo url={args.url} aspectRatio={args.aspectRatio} roomFor={fitting} />
      <FloatingBack onBack={() => close()} />
    </div>
  )
}
