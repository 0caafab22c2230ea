import { SystemConfig } from '@/core/systemConfig'

/** The user agreement and the privacy policy have a short form, which is shown while paid entries are hidden. */
const SHORT_FORMS = [2, 5]

/** Where an agreement stands under the root of our own web pages. */
export const agreementPath = (id: number, isAuditMode = SystemConfig.isAuditMode): string =>
  `agreement/${id}${isAuditMode && SHORT_FORMS.includes(id) ? 'ex' : ''}`
