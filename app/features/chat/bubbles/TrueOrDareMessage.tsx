/*
 * Builds the challenge card from the message type, which selects wording and style, and from the
 * `dice` attribute, which selects the picture of the roll. Only a peer's challenge has the button,
 * which hands the message to `input.replyDice`.
 */
import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import { Row } from './Row'
import styles from './TrueOrDareMessage.module.css'
import { faceOf, gameOf, isTruth } from './truthOrDare'

/** A truth-or-dare challenge, with the challenger's roll. The user accepts a peer's challenge by throwing the dice. */
export function TrueOrDareMessage({ msg, room, input }: BubbleProps) {
  const { message_type: kind, isSelf, attr } = msg
  // `gameOf` tests for truth alone, so a message of any other type would be worded as a dare.
  const { name, task } = gameOf(kind)
  return (
    <Row msg={msg} room={room}>
      <div className={cx(styles.challenge, isTruth(kind) && styles.truth, !isSelf && styles.open)}>
        <div className={styles.card}>
          <img className={styles.ground} src={picture('truthOrDare/chatbg')} alt="" />
          <h3>我发起了一局{name}挑战</h3>
          <p>点数小的人要{task}哦～</p>
          <img className={styles.dice} src={picture(`dice/dice${faceOf(attr.dice)}`)} alt="" />
        </div>
        {!isSelf && (
          <button type="button" className={styles.throw} onClick={() => void input.replyDice(msg)}>
            掷骰子
          </button>
        )}
      </div>
    </Row>
  )
}
