import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { useEffect } from 'react'
import { doors, Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import type { Call } from '@/services/call/call'
import { UserModel } from '@/services/mine/userModel'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RockAni } from '@/ui/RockAni'
import { useReadWhileShown } from '@/ui/shell/useReadWhileShown'
import styles from './CallChatComp.module.css'

/** A text or a gift in the chat of a call. */
function CallChatMsg({ call, msg }: { call: Call; msg: IMChatData }) {
  const name = msg.isSelf ? UserModel.userInfo?.nickname : call.peer.nickname
  if (msg.message_type === MessageKind.TEXT)
    return (
      <li>
        {name}:{msg.content}
      </li>
    )
  const gift = msg.attr as { name?: string; price?: number; num?: number }
  return (
    <li>
      <b>{name}</b> 送出{' '}
      <b>
        {gift.name}({gift.price}金豆)x{gift.num}
      </b>
    </li>
  )
}

/** The chat over a connected call: texts and gifts, the field for the next text, and the button for gifts. */
export const CallChatComp = observer(function CallChatComp({ call }: { call: Call }) {
  const { chat, peer } = call
  useEffect(() => {
    preload(doors.gifts)
    return chat.show()
  }, [chat])
  useReadWhileShown(peer.id, chat.latestShown)
  return (
    <div className={styles.space} data-video={call.isVideo || undefined}>
      <div className={styles.chat}>
        <ol className={styles.lines}>
          {chat.list.map((msg) => (
            <CallChatMsg key={msg.msg_id} call={call} msg={msg} />
          ))}
        </ol>
        <form
          className={styles.input}
          onSubmit={(event) => {
            event.preventDefault()
            void chat.send()
          }}
        >
          <Icon name="message" size={14} />
          <input
            placeholder="聊点什么..."
            enterKeyHint="send"
            autoComplete="off"
            value={chat.text}
            onInput={(event) => (chat.text = event.currentTarget.value)}
          />
        </form>
      </div>
      <button
        type="button"
        className={styles.gift}
        aria-label="礼物"
        onClick={() => void Popup.showGiftBS({ userId: peer.id, avatar: peer.avatar }, 'INCALL')}
      >
        <RockAni>
          <img src={picture('chat/gift')} alt="" />
        </RockAni>
      </button>
    </div>
  )
})
