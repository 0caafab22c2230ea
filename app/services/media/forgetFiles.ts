import { FORGET } from '@contract/storage'
import { SystemConfig } from '@/core/systemConfig'

/** Has the browser forget the pictures and voices of an ended session. It takes its time, and nobody waits for it. */
export function forgetFiles(): void {
  const root = SystemConfig.getCosUrl
  if (root) fetch(root + FORGET, { keepalive: true, cache: 'no-store' }).catch(() => {})
}
