/*
 * Draws a question with its possible answers, and the later message that repeats the question with
 * the chosen answer. Both sit in a Speech bubble with the same badge. In the user's own question
 * the answers are plain text; in the peer's, each is a button that sends its position through
 * `input.replySubject`.
 */
import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import { Speech } from './Speech'
import styles from './SubjectMessage.module.css'

const Badge = ({ msg }: Pick<BubbleProps, 'msg'>) => (
  <img className={cx(styles.badge, msg.isSelf && styles.own)} src={picture('chat/subject')} alt="" />
)

/** A question with answers to choose from. The user answers the peer's question with a tap. */
export function SubjectMessage({ msg, room, input }: BubbleProps) {
  const { title, option } = msg.attr as { title?: string; option?: string[] }
  // Positions count from 1, so a tap on the first answer sends 1 although its index is 0. Without
  // `option`, the question appears with no answers.
  return (
    <Speech
      msg={msg}
      room={room}
      className={styles.subject}
      badge={<Badge msg={msg} />}
      hasMenu={msg.isSelf === true}
    >
      <p className={styles.question}>{title}</p>
      {option?.map((answer, index) =>
        msg.isSelf ? (
          <p key={index} className={cx(styles.answer, styles.own)}>
            {answer}
          </p>
        ) : (
          <button
            key={index}
            type="button"
            className={styles.answer}
            onClick={() => void input.replySubject(msg, index + 1)}
          >
            {answer}
          </button>
        ),
      )}
    </Speech>
  )
}

/** A question and the answer that was chosen. */
export function SubjectReplyMessage({ msg, room }: BubbleProps) {
  // Here `option` is the text of one answer, not a list as in the question.
  const { title, option } = msg.attr as { title?: string; option?: string }
  return (
    <Speech msg={msg} room={room} className={styles.subject} badge={<Badge msg={msg} />}>
      <p className={cx(styles.question, styles.short)}>问: {title}</p>
      <p className={styles.reply}>答: {option}</p>
    </Speech>
  )
}
