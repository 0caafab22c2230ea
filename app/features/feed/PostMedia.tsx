import { PostKind } from '@contract/codes'
import type { DynamicItemRsp } from '@contract/records/feed'
import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import styles from './PostMedia.module.css'

/** The number of pictures in a full row. Posts with at least as many pictures load small versions of them. */
const ROW = 3

/** The pictures of a post in a grid, or the cover of its video. A tap opens the picture or plays the video. */
export function PostMedia({ resource_type, resource }: DynamicItemRsp) {
  const covers = resource.map(({ resource }) => String(resource ?? ''))
  const [first] = resource
  if (!first) return null
  if (resource_type !== PostKind.PICTURES) {
    const play = (event: MouseEvent) => {
      event.stopPropagation()
      const aspectRatio = Number(first.size) || 1
      void Navigator.push('VIDEO_VIEWER_COMMON', { url: String(first.video_resource ?? ''), aspectRatio })
    }
    return (
      <button type="button" className={styles.video} aria-label="播放视频" onClick={play}>
        <KivImg url={covers[0]!} radius={10} medium />
        <Icon name="play_circle" size={50} />
      </button>
    )
  }
  const view = (index: number) => void Navigator.push('IMAGE_VIEWER', { index, urls: covers })
  return (
    <div
      className={cx(
        styles.pictures,
        covers.length === 1 && styles.single,
        covers.length === 2 && styles.pair,
      )}
    >
      {covers.map((url, index) => (
        <KivImg
          key={index}
          url={url}
          radius={12}
          small={covers.length >= ROW}
          medium
          onTap={() => view(index)}
        />
      ))}
    </div>
  )
}
