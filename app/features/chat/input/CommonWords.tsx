import type { CommonWordItem } from '@contract/records/chat'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import type { ChatInput } from '@/services/chat/chatInput'
import { ChatSetting } from '@/services/chat/chatSetting'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import styles from './CommonWords.module.css'

/** `category` of the user's own sentences. Only these can be deleted. */
const OWN = 1

const remove = ({ id }: CommonWordItem) => void ChatSetting.delCommonWord(id).catch(tellFailure)

/** The saved sentences. A tap sends one. */
export default observer(function CommonWords({ input, close }: PopupProps & { input: ChatInput }) {
  const { value: commonWords } = ChatSetting.commonWords
  const send = (word: CommonWordItem) => {
    if (!input.canSendText()) return
    close()
    void input.sendCommonWord(word)
  }
  const add = () => {
    close()
    void Navigator.push('ADD_COMMON_WORD')
  }
  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <button type="button" onClick={() => close()}>
          取消
        </button>
        <h2>常用语</h2>
        <button type="button" aria-label="添加常用语" onClick={add}>
          <Icon name="plus" size={22} />
        </button>
      </header>
      {commonWords?.length ? (
        <ul className={styles.words}>
          {commonWords.map((word) => (
            <li key={word.id}>
              <button type="button" className={styles.word} onClick={() => send(word)}>
                {word.content}
              </button>
              {word.category === OWN && (
                <button
                  type="button"
                  className={styles.more}
                  aria-label="更多"
                  onClick={() => void Popup.bottomPopup([{ title: '删除', callback: () => remove(word) }])}
                >
                  <Icon name="more" size={20} />
                </button>
              )}
            </li>
          ))}
        </ul>
      ) : (
        <NullDataView text="暂无常用语, 快去添加吧～" />
      )}
    </div>
  )
})
