import { useEffect, useRef } from 'react'

interface Props {
  stream: MediaStream
  /** Gets the element that shows it, as long as it is there. */
  see: (view: HTMLVideoElement | null) => void
  className: string
}

/** What the front camera sees. */
export function CameraView({ stream, see, className }: Props) {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    video.current!.srcObject = stream
    see(video.current)
    return () => see(null)
  }, [stream, see])
  return <video ref={video} className={className} autoPlay muted playsInline />
}
