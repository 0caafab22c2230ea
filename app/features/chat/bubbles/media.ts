import { Navigator } from '@/navigation/navigator'
import type { ChatMessage } from '@/services/im/convert'

export const linkOf = ({ attr }: ChatMessage): string => (attr.link as string | undefined) ?? ''

interface Video {
  url?: string
  cover?: string
  /** Width by height, as text. */
  size?: string
}

/** Plays a video. Where there is none, its cover is a picture of its own. */
export function view({ url, cover, size }: Video): void {
  if (url) void Navigator.push('VIDEO_VIEWER_COMMON', { url, aspectRatio: Number(size) || 1 })
  else if (cover) void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [cover] })
}
