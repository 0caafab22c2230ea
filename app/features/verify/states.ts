import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentify } from '@contract/records/media'
import type { CheckKey } from '@/services/verify/authenticationData'

type Tone = 'passed' | 'reviewing' | 'refused' | 'none'

interface State {
  text: string
  tone: Tone
}

const rowStates: Record<number, State> = {
  [REVIEWING]: { text: '审核中', tone: 'reviewing' },
  [PASSED]: { text: '已认证', tone: 'passed' },
  [REFUSED]: { text: '不通过', tone: 'refused' },
}

const isVideo = (key: CheckKey) => key === 'cover_video' || key === 'home_video'

/** The text and the colour for the state of a check in the list of all checks. */
export function rowState(key: CheckKey, status: number): State {
  const text = status === 0 ? (isVideo(key) ? '未上传' : '未认证') : ''
  return rowStates[status] ?? { text, tone: 'none' }
}

/** The text, the colour and the icon for the state of a check on its own page. */
export function pageState(status: number, reason: string): State & { icon: string } {
  if (status === REVIEWING) return { icon: 'clock', tone: 'reviewing', text: '审核中，请耐心等待' }
  if (status === PASSED) return { icon: 'verified', tone: 'passed', text: '认证通过' }
  if (status === REFUSED) return { icon: 'close_circle', tone: 'refused', text: `拒绝原因: ${reason}` }
  return { icon: 'clock', tone: 'none', text: '' }
}

/** The earlier check that the user must pass before this one; null if there is none. */
export function missingBefore(key: CheckKey | 'rules', checks: UserIdentify): CheckKey | null {
  if (key === 'real_person') return null
  if (checks.real_person.status !== PASSED) return 'real_person'
  return key !== 'real_name' && checks.real_name.status !== PASSED ? 'real_name' : null
}
