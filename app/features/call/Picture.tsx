import { useLayoutEffect, useRef } from 'react'
import { cx } from '@/ui/cx'
import styles from './Picture.module.css'

interface Props {
  video: HTMLVideoElement
  isMirrored?: boolean
}

/** Shows a picture of the call. One that comes from another place on the page goes on without a break. */
export function Picture({ video, isMirrored }: Props) {
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    place.current!.append(video)
    // It stood still while it had no place. Without a picture it waits, and gives up when it loses its place again.
    video.play().catch(() => {})
  }, [video])
  return <div ref={place} className={cx(styles.place, isMirrored && styles.mirrored)} />
}
