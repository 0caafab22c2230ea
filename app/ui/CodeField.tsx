import type { SmsCountdown } from '@/services/login/smsCode'
import styles from './CodeField.module.css'
import { cx } from './cx'
import { observer } from './observer'
import { useRunning } from './useRunning'

interface Props {
  code: string
  onInput: (code: string) => void
  countdown: SmsCountdown
  /** Requests a code. */
  onSend: () => Promise<unknown> | void
}

/** A field for the code of an SMS, with a button that requests one. */
export const CodeField = observer(function CodeField({ code, onInput, countdown, onSend }: Props) {
  const [send, isSending] = useRunning(onSend)
  return (
    <>
      <input
        type="tel"
        placeholder="请填写手机验证码"
        autoComplete="one-time-code"
        value={code}
        onInput={(event) => onInput(event.currentTarget.value)}
      />
      <button type="button" className={cx(styles.send, isSending && styles.sending)} onClick={() => send()}>
        {countdown.text}
      </button>
    </>
  )
})
