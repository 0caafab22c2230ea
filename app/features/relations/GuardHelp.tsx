import { Icon } from '@/ui/Icon'
import { explainGuards } from './guardExplanation'
import styles from './GuardHelp.module.css'

/** The button in the title bar that explains what guards are. */
export const GuardHelp = () => (
  <button type="button" className={styles.help} aria-label="守护说明" onClick={() => void explainGuards()}>
    <Icon name="question" size={23} />
  </button>
)
