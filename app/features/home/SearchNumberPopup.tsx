import { type FormEvent, useState } from 'react'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { limitedText } from '@/ui/limitedText'
import { picture } from '@/ui/picture'
import { useRunning } from '@/ui/useRunning'
import styles from './SearchNumberPopup.module.css'

const LONGEST = 10

/** Lets official accounts find a user by number, and opens the page of that user. */
export default function SearchNumberPopup({ close }: PopupProps) {
  const [text, setText] = useState('')
  const [search] = useRunning(async () => {
    if (text.trim() === '') return Toast.show('内容不能为空哦')
    const { top } = layers
    try {
      const [user] = (await Net.searchUser({ code: text.trim() })).list
      // The popup was closed meanwhile, or a call has come in.
      if (layers.top !== top) return
      if (!user) return Toast.show('未搜索到相关用户')
      close()
      void Navigator.push('PERSONAL_PAGE', user.id)
    } catch (error) {
      tellFailure(error)
    }
  })
  const submit = (event: FormEvent) => {
    event.preventDefault()
    search()
  }
  return (
    <form
      className={styles.card}
      style={{ backgroundImage: `url(${picture('guard/popup_backgroup')})` }}
      onSubmit={submit}
    >
      <h2>用户编号</h2>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
        <Icon name="close" size={18} />
      </button>
      <input
        autoFocus
        inputMode="numeric"
        enterKeyHint="search"
        aria-label="用户编号"
        value={text}
        {...limitedText(LONGEST, setText)}
      />
      <LGBtn width={202} height={40} titleSize={16} onTap={() => search()}>
        查询
      </LGBtn>
    </form>
  )
}
