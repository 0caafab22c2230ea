/*
 * Takes an invitation code, has `bindInviter` submit it, and closes with a number that tells the
 * opener whether it was bound.
 */
import { useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { bindInviter } from '@/services/settings/bindInviter'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { LGBtn } from '@/ui/LGBtn'
import styles from './BindInviteCode.module.css'
import { SettingsPage } from './SettingsPage'

/**
 * Results of the page: leaving by the title bar gives 0, a successful binding 1.
 */
const NOT_BOUND = 0
const BOUND = 1

/** Lets the user enter the invitation code of the person who has invited them. */
export default function BindInviteCode({ close }: PageProps) {
  // Kept as text, so a code such as 0123 keeps its leading zero.
  const [code, setCode] = useState('')
  const bind = async () => {
    closeKeyboard()
    // If binding does not succeed, the page stays open with the code still in the field, ready to
    // be corrected.
    if (await bindInviter(code)) close(BOUND)
  }
  return (
    <SettingsPage onBack={() => close(NOT_BOUND)}>
      <div className={styles.content}>
        <h2>绑定邀请人</h2>
        <p>一个账户只能绑定一次, 请输入正确的邀请码</p>
        <label className={styles.field}>
          邀请码
          <input
            type="tel"
            placeholder="请输入对方邀请码"
            autoComplete="off"
            value={code}
            onInput={({ currentTarget }) => setCode(currentTarget.value)}
          />
        </label>
        <LGBtn onTap={bind}>绑定</LGBtn>
      </div>
    </SettingsPage>
  )
}
