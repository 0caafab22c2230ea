import { createHmac } from 'node:crypto'
import { setting } from '@contract/environment'

/** Without the key of this server nobody finds out what it was, not even by trying all there is. */
export const keyedHash = (text: string): string =>
  createHmac('sha256', setting('SERVER_IDENTITY_KEY')).update(text).digest('base64')
