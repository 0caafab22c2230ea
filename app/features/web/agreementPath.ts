import { SystemConfig } from '@/core/systemConfig'

/** The privacy policy and the user agreement. While `isAuditMode` is true, their addresses end with "ex". */
const SHORT_FORMS = [2, 5]

/** The path of an agreement below the root of the app's own web pages. */
export const agreementPath = (id: number, isAuditMode = SystemConfig.isAuditMode): string =>
  `agreement/${id}${isAuditMode && SHORT_FORMS.includes(id) ? 'ex' : ''}`
