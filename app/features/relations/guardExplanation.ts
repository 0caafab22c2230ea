import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'

const explanation = new Door(() => import('./GuardExplanation'))

/** Explains what guards are. Resolves with "ok" if the user taps the button, or with undefined. */
export const explainGuards = () => present(explanation, {})
