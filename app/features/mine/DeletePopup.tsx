import type { PopupProps } from '@/navigation/present'
import { picture } from '@/ui/picture'
import { Card, CardBtns } from '@/ui/popup/Card'
import { removeNow } from './deletion'
import styles from './DeletePopup.module.css'

interface Props extends PopupProps {
  question: string
  remove: () => Promise<void>
}

/** Asks whether something is to be deleted, and deletes it. If that fails, the popup stays open. */
export default function DeletePopup({ question, remove, close }: Props) {
  const confirm = async () => {
    if (await removeNow(remove)) close()
  }
  const buttons = <CardBtns other={['确定', confirm]} main={['取消', () => close()]} />
  return (
    <Card tone="dark" buttons={buttons}>
      <img className={styles.picture} src={picture('login/logout')} alt="" />
      {question}
    </Card>
  )
}
