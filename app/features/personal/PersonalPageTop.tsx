/*
 * Gathers the person's media into one carousel, with the video in front of the album, and puts the
 * voice button beside it when there is a recording. Only the first video and the first voice are
 * used.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { Navigator } from '@/navigation/navigator'
import { KivImg } from '@/ui/KivImg'
import { MediaMark } from '@/ui/MediaMark'
import { Carousel } from '@/ui/Carousel'
import styles from './PersonalPageTop.module.css'
import { PersonalVoice } from './PersonalVoice'

/** The video, album and voice of the person. If there is neither video nor album, the avatar is shown. */
export function PersonalPageTop({ user }: { user: ToUserInfo }) {
  const { home_video: [video] = [], picture = [], voice: [voice] = [] } = user.media_information
  const urls = picture.map(({ resource }) => String(resource))
  // Runs only from the video slide, so `video` exists by then. A `size` that is 0 or not a number
  // gives the ratio 1.
  const playVideo = () =>
    void Navigator.push('VIDEO_VIEWER_COMMON', { url: video.resource, aspectRatio: Number(video.size) || 1 })
  // `index` counts album pictures only, as the video is added later: behind a video, the second
  // slide still opens picture 0.
  const slides = urls.map((url, index) => (
    <KivImg key={url} url={url} onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls })} />
  ))
  if (video)
    slides.unshift(
      <button key="video" type="button" className={styles.video} aria-label="播放视频" onClick={playVideo}>
        <KivImg url={video.cover_resource} />
        <MediaMark name="play" />
      </button>,
    )
  return (
    <div className={styles.top}>
      {slides.length > 0 ? <Carousel slides={slides} /> : <KivImg url={user.avatar} />}
      {voice && (
        <PersonalVoice userId={user.id} address={voice.resource} seconds={String(voice.cover_resource)} />
      )}
    </div>
  )
}
