/*
 * Draws a sticker at a fixed size. The user's own stickers also get the long-press menu and a read
 * mark.
 */
import { Stickers } from '@/services/chat/stickers'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import type { BubbleProps } from './bubble'
import { linkOf } from './media'
import { MsgLongPressPack } from './MsgLongPressPack'
import { ReadMark } from './ReadMark'
import { Row } from './Row'
import styles from './EmojiMessage.module.css'

const SIDE = 80

/** A sticker. */
export const EmojiMessage = observer(function EmojiMessage({ msg, room }: BubbleProps) {
  // `linkOf` gives an empty string when there is no link, so this needs `||`: with `??` the
  // sticker would never be looked up by its id.
  const address = linkOf(msg) || Stickers.getEmojiPathById(Number(msg.attr.select))
  const sticker = <KivImg url={address} width={SIDE} height={SIDE} hideLoading />
  if (!msg.isSelf)
    return (
      <Row msg={msg} room={room}>
        {sticker}
      </Row>
    )
  // Passing `line` leaves only the read mark here, without the cost that Row would show by
  // default.
  return (
    <Row
      msg={msg}
      room={room}
      line={
        <div className={styles.mark}>
          <ReadMark msg={msg} />
        </div>
      }
    >
      <MsgLongPressPack msg={msg}>{sticker}</MsgLongPressPack>
    </Row>
  )
})
