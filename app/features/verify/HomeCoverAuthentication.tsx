import type { PageProps } from '@/navigation/routeTable'
import { homeVideo } from '@/services/verify/ownVideo'
import { VideoAuthentication } from './VideoAuthentication'

/** The page on which users submit the video for their own page, and see whether it was approved. */
export default function HomeCoverAuthentication({ close }: PageProps) {
  return <VideoAuthentication title="个人主页视频" video={homeVideo} close={close} />
}
