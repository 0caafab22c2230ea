import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'

const explanation = new Door(() => import('./GuardExplanation'))

/** What guards are. Answers "ok" when the user has confirmed to have read it. */
export const explainGuards = () => present(explanation, {})
