export interface Size {
  width: number
  height: number
}

/** How a picture is shown in its frame: its scale, and how many px its middle is away from that of the frame. */
export interface View {
  scale: number
  x: number
  y: number
}

export const AT_REST: View = { scale: 1, x: 0, y: 0 }

/** The size at which a picture just fits into the frame. */
export function fitted(picture: Size, frame: Size): Size {
  const ratio = Math.min(frame.width / picture.width, frame.height / picture.height)
  return { width: picture.width * ratio, height: picture.height * ratio }
}

/** Changes the scale. The part of the picture at `point`, counted from the middle of the frame, stays in place. */
export function zoomed({ scale, x, y }: View, to: number, point: { x: number; y: number }): View {
  const growth = to / scale
  return { scale: to, x: point.x - (point.x - x) * growth, y: point.y - (point.y - y) * growth }
}

const within = (value: number, limit: number) => Math.min(limit, Math.max(0 - limit, value))

/** The nearest view that leaves no needless gap between the picture and the edges of its frame. */
export function bounded({ scale, x, y }: View, picture: Size, frame: Size): View {
  const spare = (length: number, room: number) => Math.max(0, (length * scale - room) / 2)
  return {
    scale,
    x: within(x, spare(picture.width, frame.width)),
    y: within(y, spare(picture.height, frame.height)),
  }
}
