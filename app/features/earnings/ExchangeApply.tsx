import type { ExchangeItem } from '@contract/records/earnings'
import type { ReactNode } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { mobileHide } from '@/core/text'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { UserModel } from '@/services/mine/userModel'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { CodeField } from '@/ui/CodeField'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { MarkedLines } from '@/ui/MarkedText'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { Tick } from '@/ui/Tick'
import { useScreen } from '@/ui/useScreen'
import styles from './ExchangeApply.module.css'
import { ExchangeApplyState } from './exchangeApplyState'

const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <label className={styles.row}>
    <span>{label}</span>
    {children}
  </label>
)

interface FieldProps {
  label: string
  hint: string
  text: string
  onInput: (text: string) => void
}

const Field = ({ label, hint, text, onInput }: FieldProps) => (
  <Row label={label}>
    <input
      placeholder={hint}
      autoComplete="off"
      value={text}
      onInput={(event) => onInput(event.currentTarget.value)}
    />
  </Row>
)

/** The saved account to which the money is paid, with a button to enter another account. */
const HeldAccount = observer(function HeldAccount({ state }: { state: ExchangeApplyState }) {
  return (
    <div className={styles.row}>
      <span>兑换账户</span>
      <b>{mobileHide(state.payee!.account)}</b>
      <button type="button" onClick={state.edit}>
        更改
      </button>
    </div>
  )
})

const NewAccount = observer(function NewAccount({ state }: { state: ExchangeApplyState }) {
  const { typed, type } = state
  const send = () => {
    closeKeyboard()
    return state.sendSms()
  }
  return (
    <>
      <Field
        label="兑换账户"
        hint={`请输入${SystemConfig.BFZ}账号`}
        text={typed.account}
        onInput={(account) => type({ account })}
      />
      <Field
        label="真实姓名"
        hint={`请输入${SystemConfig.BFZ}账户绑定的真实姓名`}
        text={typed.real_name}
        onInput={(real_name) => type({ real_name })}
      />
      <Field
        label="身份证号"
        hint="请输入与真实姓名对应的身份证号"
        text={typed.card_number}
        onInput={(card_number) => type({ card_number })}
      />
      <p className={styles.tip}>
        身份证号填写提示:
        <br />
        1、若所填支付宝账号、真实姓名与实名认证时所填身份证为绑定关系，身份证号可不填。
      </p>
      <p className={styles.tip}>
        2、若所填支付宝账号、真实姓名与实名认证时所填身份证为非绑定关系，则必须填写与所填支付宝账号、真实姓名对应的身份证号!
      </p>
      <div className={styles.row}>
        <span>注册手机号</span>
        <i>{mobileHide(UserModel.userInfo?.phone ?? '')}</i>
      </div>
      <div className={styles.row}>
        <span>手机验证</span>
        <CodeField
          code={typed.code}
          onInput={(code) => type({ code })}
          countdown={state.countdown}
          onSend={send}
        />
      </div>
    </>
  )
})

const Consent = observer(function Consent({ state }: { state: ExchangeApplyState }) {
  const { agreement, title } = state.contract!
  return (
    <div className={styles.consent}>
      <Tick isOn={state.isAgreed} onChange={(isOn) => (state.isAgreed = isOn)}>
        我已阅读并同意签署
      </Tick>
      <button type="button" onClick={() => void Navigator.push('COMMON_PRIVACY', { url: agreement, title })}>
        {title}
      </button>
    </div>
  )
})

/** The form with which the user exchanges points for money. */
export default observer(function ExchangeApply({ args, close }: PageProps<ExchangeItem>) {
  const state = useScreen(() => new ExchangeApplyState(args, close))
  return (
    <>
      <AppBar title="兑换申请" onBack={() => close()} />
      {state.contract ? (
        <PageBody className={styles.page}>
          <section className={styles.amount}>
            兑换金额
            <b>¥{args.num}</b>
          </section>
          <h2>{state.isEdit ? '填写本人信息' : '核实本人信息'}</h2>
          {state.isEdit ? <NewAccount state={state} /> : <HeldAccount state={state} />}
          <h2>兑换说明</h2>
          <div className={styles.terms}>
            <MarkedLines text={state.tips} />
          </div>
          {state.needsConsent && <Consent state={state} />}
          <div className={styles.button}>
            <LGBtn height={48} onTap={state.confirm}>
              确认兑换
            </LGBtn>
          </div>
        </PageBody>
      ) : (
        <LoadingPage onRetry={state.hasFailed ? () => void state.load() : undefined} />
      )}
    </>
  )
})
