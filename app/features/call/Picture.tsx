import { useLayoutEffect, useRef } from 'react'
import { cx } from '@/ui/cx'
import styles from './Picture.module.css'

interface Props {
  video: HTMLVideoElement
  isMirrored?: boolean
}

/** Shows one of the two videos of a call. If `video` was shown elsewhere on the page before, it goes on playing. */
export function Picture({ video, isMirrored }: Props) {
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    place.current!.append(video)
    // A video pauses when it is moved. Starting it fails if it is moved again before its first picture has come.
    video.play().catch(() => {})
  }, [video])
  return <div ref={place} className={cx(styles.place, isMirrored && styles.mirrored)} />
}
