/*
 * Turns the attributes of a message into a card with the first media item of a post, its text, and
 * a line with place and time. A tap on the media plays the video if there is one and otherwise
 * shows the cover, while the arrow button opens the page for the sender's id.
 */
import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import type { BubbleProps } from './bubble'
import { view } from './media'
import styles from './RecentDynamicMessage.module.css'

interface Post {
  content?: string
  create_time?: string
  location?: string
  dynamic_media?: { resource?: string; video_resource?: string; size?: string }[]
}

/** The peer's latest post, with a button that opens all posts of the peer. */
export function RecentDynamicMessage({ msg }: BubbleProps) {
  const { content, create_time, location, dynamic_media } = msg.attr as Post
  // A post without media leaves all three undefined: the picture gets an empty address, and a tap
  // does nothing.
  const { resource: cover, video_resource: url, size } = dynamic_media?.[0] ?? {}
  const time = parseTime(create_time)
  // Dropping empty parts before the join keeps the dot out when only the place or only the time is
  // known.
  const where = [location, time && chatDayDistanceSimple(time)].filter(Boolean).join(' · ')
  return (
    <div className={styles.card}>
      <div className={styles.media} onClick={() => view({ url, cover, size })}>
        <KivImg url={cover ?? ''} />
        {url && <Icon name="play_circle" size={50} />}
      </div>
      <div className={styles.bar}>
        <div className={styles.about}>
          <p>{content}</p>
          <p className={styles.where}>{where}</p>
        </div>
        <button
          type="button"
          className={styles.more}
          aria-label="查看动态"
          onClick={() => void Navigator.push('SOCIAL_USER', msg.send_user_id)}
        >
          <Icon name="arrow_right" size={20} />
        </button>
      </div>
    </div>
  )
}
