import type { PageProps } from '@/navigation/routeTable'
import { coverVideo } from '@/services/verify/ownVideo'
import { VideoAuthentication } from './VideoAuthentication'

/** The page on which a woman submits her video for the wall of videos, and sees whether it was approved. */
export default function CoverAuthentication({ close }: PageProps) {
  return <VideoAuthentication title="速配视频" video={coverVideo} close={close} />
}
