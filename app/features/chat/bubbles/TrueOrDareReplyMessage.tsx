/*
 * Shows the roll beside the player's avatar, and below it the result with the names of those who
 * have to reply. The user's own roll is animated by DiceComp, while the peer's shows its face at
 * once.
 */
import { Global } from '@/core/global'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import { DiceComp } from './DiceComp'
import { Row } from './Row'
import { me, peer } from './speaker'
import styles from './TrueOrDareReplyMessage.module.css'
import { faceOf, repliersOf } from './truthOrDare'

/** The roll with which a player has accepted a challenge, and who has to reply now. */
export const TrueOrDareReplyMessage = observer(function TrueOrDareReplyMessage({ msg, room }: BubbleProps) {
  const face = faceOf(msg.attr.dice)
  // `me()` carries no id, but `repliersOf` needs one to compare with `r_uid`: 0 names both
  // players, the user's id names the user, and any other value names the peer.
  const players = { me: { ...me(), id: Global.profile.id }, peer: peer(room) }
  return (
    <>
      <Row msg={msg} room={room} className={styles.roll}>
        {msg.isSelf ? (
          <DiceComp face={face} />
        ) : (
          <img className={styles.dice} src={picture(`dice/dice${face}`)} alt="" />
        )}
      </Row>
      <div className={styles.result}>
        <Icon name="bell" size={20} />
        <div>
          <p>{msg.content}</p>
          <p className={styles.repliers}>
            请<b>{repliersOf(msg.attr.r_uid, players)}</b>进行回复~
          </p>
        </div>
      </div>
    </>
  )
})
