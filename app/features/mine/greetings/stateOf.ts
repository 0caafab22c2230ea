/*
 * Maps the status of a greeting to its review state; a status neither approved nor reviewing
 * counts as refused.
 */
import type { UserMediaSayHelloItem } from '@contract/records/media'
import { GreetingStatus } from '@contract/codes'
import type { ReviewState } from '../StatusBadge'

export const stateOf = ({ status }: UserMediaSayHelloItem): ReviewState =>
  status === GreetingStatus.APPROVED
    ? 'approved'
    : status === GreetingStatus.REVIEWING
      ? 'reviewing'
      : 'refused'
