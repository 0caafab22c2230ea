import type { UserMediaSayHelloItem } from '@contract/records/media'
import type { ReactNode } from 'react'
import type { SayHelloData } from '@/services/mine/sayHelloData'
import { Icon } from '@/ui/Icon'
import { askToDelete } from '../deletion'
import { StatusBadge } from '../StatusBadge'
import { DefaultBox } from './DefaultBox'
import styles from './GreetingRow.module.css'
import { stateOf } from './stateOf'

interface Props {
  data: SayHelloData
  item: UserMediaSayHelloItem
  /** The question that is asked before the greeting is deleted. */
  question: string
  children: ReactNode
}

/** A voice or text greeting, with the state of its review. */
export const GreetingRow = ({ data, item, question, children }: Props) => (
  <div className={styles.row}>
    <DefaultBox data={data} item={item} />
    <div className={styles.content}>{children}</div>
    <StatusBadge state={stateOf(item)} reason={item.reason ?? ''} />
    <button
      type="button"
      className={styles.remove}
      aria-label="删除"
      onClick={() => void askToDelete(question, () => data.remove(item.id))}
    >
      <Icon name="remove" size={20} />
    </button>
  </div>
)
