import { useEffect } from 'react'
import { untilLoaded } from '@/core/untilLoaded'
import type { ChatInput } from '@/services/chat/chatInput'
import { ChatSetting } from '@/services/chat/chatSetting'
import { observer } from '@/ui/observer'
import styles from './QuickTexts.module.css'

/** Prepared sentences, offered while the user and the peer hardly know each other. A tap sends one. */
export const QuickTexts = observer(function QuickTexts({ input }: { input: ChatInput }) {
  useEffect(() => void untilLoaded(ChatSetting.quickTexts.get), [])
  const { value: quickTexts } = ChatSetting.quickTexts
  if (!quickTexts?.length) return null
  return (
    <div className={styles.row}>
      {quickTexts.map((item) => (
        <button key={item.id} type="button" onClick={() => void input.sendQuickText(item)}>
          {item.content}
        </button>
      ))}
    </div>
  )
})
