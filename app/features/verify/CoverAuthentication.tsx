import type { PageProps } from '@/navigation/routeTable'
import { coverVideo } from '@/services/verify/ownVideo'
import { VideoAuthentication } from './VideoAuthentication'

/** The video with which a woman stands on the wall. */
export default function CoverAuthentication({ close }: PageProps) {
  return <VideoAuthentication title="速配视频" video={coverVideo} close={close} />
}
