import { createHmac } from 'node:crypto'
import { setting } from '@contract/environment'

/**
 * Hashes a text, such as a phone number or a password. Nobody can find the text by trying all possible ones, since that
 * takes the server's key.
 */
export const keyedHash = (text: string): string =>
  createHmac('sha256', setting('SERVER_IDENTITY_KEY')).update(text).digest('base64')
