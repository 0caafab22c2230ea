/*
 * Draws one question as a tappable row and offers `openAnswer` as a ready handler for it.
 */
import type { AutoQuestionItem } from '@contract/records/help'
import { Navigator } from '@/navigation/navigator'
import { Icon } from '@/ui/Icon'
import styles from './QuestionRow.module.css'

interface Props {
  question: AutoQuestionItem
  onTap: (question: AutoQuestionItem) => void
}

/** One frequent question. */
export const QuestionRow = ({ question, onTap }: Props) => (
  <button type="button" className={styles.row} onClick={() => onTap(question)}>
    {question.title}
    <Icon name="arrow_right" size={16} />
  </button>
)

/**
 * Passes the title along with the id, because the answer page shows it without loading it.
 */
export const openAnswer = ({ id, title }: AutoQuestionItem): void =>
  void Navigator.push('QUESTION_INFO', { id, title })
