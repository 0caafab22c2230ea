import { Navigator } from '@/navigation/navigator'
import type { ChatMessage } from '@/services/im/convert'

export const linkOf = ({ attr }: ChatMessage): string => (attr.link as string | undefined) ?? ''

interface Video {
  url?: string
  cover?: string
  /** Width divided by height, as text. */
  size?: string
}

/** Plays a video. Without `url`, shows `cover` as a picture. */
export function view({ url, cover, size }: Video): void {
  if (url) void Navigator.push('VIDEO_VIEWER_COMMON', { url, aspectRatio: Number(size) || 1 })
  else if (cover) void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [cover] })
}
