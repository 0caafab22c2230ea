import type { UserMediaSayHelloItem } from '@contract/records/media'
import { GreetingStatus } from '@/services/mine/sayHelloData'
import type { ReviewState } from '../StatusBadge'

export const stateOf = ({ status }: UserMediaSayHelloItem): ReviewState =>
  status === GreetingStatus.APPROVED
    ? 'approved'
    : status === GreetingStatus.REVIEWING
      ? 'reviewing'
      : 'refused'
