import { FORGET } from '@contract/storage'
import { SystemConfig } from '@/core/systemConfig'

/**
 * Deletes the pictures and voices of an ended session from the browser's cache: the reply to this request makes the
 * browser do that. Not awaited, since it may take long.
 */
export function forgetFiles(): void {
  const root = SystemConfig.getCosUrl
  if (root) fetch(root + FORGET, { keepalive: true, cache: 'no-store' }).catch(() => {})
}
