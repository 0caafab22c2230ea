import { useRef } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { AgreementComp } from './AgreementComp'
import styles from './PhoneLoginPage.module.css'
import { PhoneLoginState } from './phoneLoginState'

/** Keeps only the digits of a number, which is often pasted with blanks or hyphens. */
const digitsOf = (field: HTMLInputElement) => (field.value = field.value.replace(/\D/g, ''))

const LoginFormComp = observer(function LoginFormComp() {
  const state = useScreen(() => new PhoneLoginState())
  const phoneField = useRef<HTMLInputElement>(null)
  const smsField = useRef<HTMLInputElement>(null)
  const [sendSms, isSending] = useRunning(async () => {
    if (state.canSendSms) closeKeyboard()
    if (await state.sendSms()) smsField.current?.focus()
  })
  const [login] = useRunning(async () => {
    if (state.canLogin) closeKeyboard()
    await state.login()
  })
  const clearPhone = () => {
    state.phone = ''
    phoneField.current?.focus()
  }
  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        login()
      }}
    >
      <div className={styles.row}>
        <input
          ref={phoneField}
          type="tel"
          placeholder="请输入手机号"
          autoComplete="off"
          value={state.phone}
          onInput={(event) => (state.phone = digitsOf(event.currentTarget))}
        />
        {state.phone && (
          <button type="button" className={styles.clear} aria-label="清空" onClick={clearPhone}>
            <Icon name="close_circle" size={18} />
          </button>
        )}
      </div>
      <div className={styles.row}>
        <input
          ref={smsField}
          type="tel"
          placeholder="请输入验证码"
          autoComplete="one-time-code"
          value={state.sms}
          onInput={(event) => (state.sms = digitsOf(event.currentTarget))}
        />
        <button
          type="button"
          className={cx(styles.send, state.canSendSms && !isSending && styles.ready)}
          onClick={() => sendSms()}
        >
          {state.countdown.text}
        </button>
      </div>
      <AgreementComp type={2} linkColor="var(--primary)" />
      <LGBtn height={48} faded={!state.isReady} onTap={login}>
        登录
      </LGBtn>
      {/* Lets the enter key of the keyboard sign in. */}
      <input type="submit" hidden />
    </form>
  )
})

/** Signs in, or up, with a phone number and an SMS code. */
export default function PhoneLoginPage({ close }: PageProps) {
  return (
    <>
      <AppBar onBack={() => close()} />
      <PageBody className={styles.page}>
        <h1 className={styles.title}>手机验证码登录</h1>
        <p className={styles.hint}>进行手机验证</p>
        <LoginFormComp />
      </PageBody>
    </>
  )
}
