import type { PageProps } from '@/navigation/routeTable'
import { homeVideo } from '@/services/verify/ownVideo'
import { VideoAuthentication } from './VideoAuthentication'

/** The video on the user's own page. */
export default function HomeCoverAuthentication({ close }: PageProps) {
  return <VideoAuthentication title="个人主页视频" video={homeVideo} close={close} />
}
