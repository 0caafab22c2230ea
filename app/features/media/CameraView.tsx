import { useEffect, useRef } from 'react'

interface Props {
  stream: MediaStream
  /** Gets the element that shows it, from its first picture on. */
  see: (view: HTMLVideoElement | null) => void
  className: string
}

/** What the front camera sees. */
export function CameraView({ stream, see, className }: Props) {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    video.current!.srcObject = stream
    return () => see(null)
  }, [stream, see])
  return (
    <video
      ref={video}
      className={className}
      autoPlay
      muted
      playsInline
      disablePictureInPicture
      onPlaying={({ currentTarget }) => see(currentTarget)}
    />
  )
}
