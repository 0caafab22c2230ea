import type { PopupProps } from '@/navigation/present'
import { picture } from '@/ui/picture'
import { Card, CardBtn } from '@/ui/popup/Card'
import { removeNow } from './deletion'
import styles from './DeletePopup.module.css'

interface Props extends PopupProps {
  question: string
  remove: () => Promise<void>
}

/** Asks before something of the user's own is deleted. Stays until that is done. */
export default function DeletePopup({ question, remove, close }: Props) {
  const confirm = async () => {
    if (await removeNow(remove)) close()
  }
  const buttons = (
    <>
      <CardBtn outlined width={112} onTap={confirm}>
        确定
      </CardBtn>
      <CardBtn width={112} onTap={() => close()}>
        取消
      </CardBtn>
    </>
  )
  return (
    <Card tone="dark" buttons={buttons}>
      <img className={styles.picture} src={picture('login/logout')} alt="" />
      {question}
    </Card>
  )
}
