import { MOST_GREETINGS } from '@contract/limits'
import { fixAutoLines } from '@/core/text'
import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { SayHelloTextData } from '@/services/mine/sayHelloData'
import { observer } from '@/ui/observer'
import { GreetingRow } from './GreetingRow'
import { GreetingTab } from './GreetingTab'
import styles from './SayHelloText.module.css'

const MOST = MOST_GREETINGS.text
const editor = new Door(() => import('./TextGreetingPopup'))

/** Greetings that the user has written. */
export const SayHelloText = observer(function SayHelloText() {
  const items = SayHelloTextData.items.value ?? []
  const add = () => {
    if (items.length >= MOST) Toast.show(`最多支持${MOST}条哦, 请修改一些吧~`, 'bottom')
    else void present(editor, {}, { bgClose: false })
  }
  return (
    <GreetingTab
      data={SayHelloTextData}
      banner="创建我的文字打招呼，提升聊天回复率！"
      onAdd={add}
      isEmpty={items.length === 0}
    >
      {items.map((item) => (
        <GreetingRow key={item.id} data={SayHelloTextData} item={item} question="确定删除该条文字招呼吗?">
          <p className={styles.text}>{fixAutoLines(item.content ?? '')}</p>
        </GreetingRow>
      ))}
    </GreetingTab>
  )
})
