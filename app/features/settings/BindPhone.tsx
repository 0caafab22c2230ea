/*
 * Draws the steps that `BindPhoneState` goes through: the bound number, a code for the old number,
 * then the new number with its own code. The page holds no state itself: inputs write straight
 * into the state object, and the single button calls `sure` whatever the step. On leaving,
 * `hasChanged` tells the opener whether the number was replaced.
 */
import { mobileHide } from '@/core/text'
import type { PageProps } from '@/navigation/routeTable'
import { UserModel } from '@/services/mine/userModel'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { CodeField } from '@/ui/CodeField'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import styles from './BindPhone.module.css'
import { BindPhoneState } from './bindPhoneState'

/**
 * The keys are the values of `step`, so a new step needs a label here.
 */
const buttons = { bound: '更换手机号', provingOld: '下一步', typingNew: '绑定' }

/** Shows the phone number of the account, and lets the user bind another one. */
export default observer(function BindPhone({ close }: PageProps) {
  const state = useScreen(() => new BindPhoneState())
  // Both code fields show this one countdown, though the codes themselves are kept apart as
  // `oldCode` and `code`.
  const { step, countdown } = state
  // Used for the old number and the new one alike, so `sendSms` has to tell from the state which
  // is meant. Its result is returned so that the code field can follow the sending.
  const send = () => {
    closeKeyboard()
    return state.sendSms()
  }
  // Just `typingNew` has a layout of its own. The other two steps share the masked number, and
  // `provingOld` adds the code field below it.
  return (
    <>
      <AppBar title="绑定手机号" onBack={() => close(state.hasChanged)} />
      <PageBody className={styles.page}>
        {step === 'typingNew' ? (
          <>
            <p className={styles.hint}>进行手机号验证</p>
            <div className={styles.band}>
              <span className={styles.prefix}>+86</span>
              <input
                type="tel"
                placeholder="输入手机号"
                autoComplete="off"
                value={state.phone}
                onInput={(event) => (state.phone = event.currentTarget.value)}
              />
            </div>
            <div className={styles.band}>
              <CodeField
                code={state.code}
                onInput={(code) => (state.code = code)}
                countdown={countdown}
                onSend={send}
              />
            </div>
          </>
        ) : (
          <>
            <span className={styles.mark}>
              <Icon name="phone" size={34} />
            </span>
            <p className={styles.hint}>您已绑定手机号</p>
            <b className={styles.number}>{mobileHide(UserModel.userInfo?.phone ?? '')}</b>
            {step === 'provingOld' && (
              <div className={styles.band}>
                <CodeField
                  code={state.oldCode}
                  onInput={(code) => (state.oldCode = code)}
                  countdown={countdown}
                  onSend={send}
                />
              </div>
            )}
          </>
        )}
        <div className={styles.button}>
          <LGBtn height={48} onTap={state.sure}>
            {buttons[step]}
          </LGBtn>
        </div>
      </PageBody>
    </>
  )
})
