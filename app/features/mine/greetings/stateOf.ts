import type { UserMediaSayHelloItem } from '@contract/records/media'
import { APPROVED, REVIEWING } from '@/services/mine/sayHelloData'
import type { ReviewState } from '../StatusBadge'

export const stateOf = ({ status }: UserMediaSayHelloItem): ReviewState =>
  status === APPROVED ? 'approved' : status === REVIEWING ? 'reviewing' : 'refused'
