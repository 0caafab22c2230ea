import { useEffect, useRef } from 'react'

interface Props {
  stream: MediaStream
  /** Gets the video element as soon as it plays, and null when it is gone. */
  see: (view: HTMLVideoElement | null) => void
  className: string
}

/** Shows the live picture of the front camera. */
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
