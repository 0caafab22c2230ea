import type { SearchUserInfo } from '@contract/records/otherUser'
import { type FormEvent, useRef } from 'react'
import { heightText } from '@/core/bodySize'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { Icon } from '@/ui/Icon'
import { limitedText } from '@/ui/limitedText'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { ChatUserSelectAvatar } from './ChatUserSelectAvatar'
import styles from './SearchUserPage.module.css'
import { SearchUserState } from './searchUserState'

const LONGEST = 12

function Hit({ user }: { user: SearchUserInfo }) {
  const { id, avatar, birthday, sex, height } = user
  return (
    <article className={styles.row} onClick={() => void Navigator.push('PERSONAL_PAGE', id)}>
      <ChatUserSelectAvatar avatar={avatar} userId={id} />
      <div>
        <Nickname user={user} />
        <div className={styles.chips}>
          <AgeBirthdayComp birthday={birthday} sex={sex} />
          {height > 0 && <span className={styles.height}>{heightText(height)}</span>}
        </div>
      </div>
    </article>
  )
}

export default observer(function SearchUserPage({ close }: PageProps) {
  const state = useScreen(() => new SearchUserState())
  const { text, results, type, clearInput, search } = state
  const [run, isRunning] = useRunning(search)
  const input = useRef<HTMLInputElement>(null)
  const submit = (event: FormEvent) => {
    event.preventDefault()
    input.current!.blur()
    run()
  }
  const clear = () => {
    clearInput()
    input.current!.focus()
  }
  return (
    <>
      <form className={styles.bar} onSubmit={submit}>
        <button type="button" className={styles.back} aria-label="返回" onClick={() => close()}>
          <Icon name="back" size={22} />
        </button>
        <label className={styles.box}>
          <Icon name="person_search" size={18} />
          <input
            ref={input}
            autoFocus
            enterKeyHint="search"
            placeholder="请输入用户名/用户号/手机号"
            value={text}
            {...limitedText(LONGEST, type)}
          />
          {text !== '' && (
            <button type="button" aria-label="清空" onClick={clear}>
              <Icon name="close" size={16} />
            </button>
          )}
        </label>
        <button type="submit" className={styles.search} disabled={isRunning}>
          搜索
        </button>
      </form>
      <PageBody className={styles.list}>
        {results.map((user) => (
          <Hit key={user.id} user={user} />
        ))}
      </PageBody>
    </>
  )
})
