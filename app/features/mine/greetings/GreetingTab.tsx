import type { ReactNode } from 'react'
import type { SayHelloData } from '@/services/mine/sayHelloData'
import { Icon } from '@/ui/Icon'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './GreetingTab.module.css'

const TIPS = [
  '温馨提示：',
  '1、禁止设置色情、诱导等违规内容，一经发现将永久封号。',
  '2、主动搭讪会随机使用您自定义的打招呼内容。',
  '3、自定义打招呼内容经人工审核通过后自动生效。',
]

interface Props {
  data: SayHelloData
  banner: string
  onAdd: () => Promise<unknown> | void
  /** Whether there are no greetings, not even ones that are still being uploaded. */
  isEmpty: boolean
  children: ReactNode
}

/** What the tabs for voices, texts and pictures have in common: a button to add a greeting, the list, and the rules. */
export const GreetingTab = observer(function GreetingTab({ data, banner, onAdd, isEmpty, children }: Props) {
  const [add] = useRunning(onAdd)
  const { value, hasFailed, look } = data.items
  useScreen(() => ({ start: look }))
  return (
    <PageBody className={styles.page}>
      {value && (
        <button type="button" className={styles.banner} aria-label={`${banner} 添加`} onClick={() => add()}>
          {banner}
          <Icon name="plus" size={20} />
        </button>
      )}
      {value && !isEmpty && <div className={styles.list}>{children}</div>}
      {value && isEmpty && <NullDataView />}
      {!value && <LoadingPage onRetry={hasFailed ? look : undefined} />}
      <ul className={styles.tips}>
        {TIPS.map((tip) => (
          <li key={tip}>{tip}</li>
        ))}
      </ul>
    </PageBody>
  )
})
