import type { PageProps } from '@/navigation/routeTable'
import { coverVideo } from '@/services/verify/ownVideo'
import { VideoAuthentication } from './VideoAuthentication'

/** A woman's video for the wall of videos. */
export default function CoverAuthentication({ close }: PageProps) {
  return <VideoAuthentication title="速配视频" video={coverVideo} close={close} />
}
