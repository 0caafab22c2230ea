/*
 * Collects the name, the identity number and the consent for the name check, and in the manual
 * mode also photos of both sides of the card. All values are kept in the shared `RealNameForm`:
 * the inputs write to it, the observers redraw from it, and `submit` takes no arguments because it
 * sends what is stored there. The button in the tips switches between the automatic and the manual
 * mode.
 */
import { KeFuManager } from '@/services/help/keFuManager'
import { type CardSide, RealNameForm } from '@/services/verify/realNameForm'
import { AgreementLink } from '@/ui/AgreementLink'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { Tick } from '@/ui/Tick'
import { useShield } from '@/ui/shell/useShield'
import { useRunning } from '@/ui/useRunning'
import styles from './RealNameFields.module.css'

/**
 * `side` serves as the argument of `pickCard`, as the property of `RealNameForm` that holds the
 * photo, and as the React key, so it must match `CardSide`.
 */
const cards = [
  { side: 'front', image: 'system/card_front', caption: '身份证正面照' },
  { side: 'back', image: 'system/card_back', caption: '身份证反面照' },
] as const

const Card = observer(function Card({
  side,
  image,
  caption,
}: {
  side: CardSide
  image: string
  caption: string
}) {
  const [pick] = useRunning(() => RealNameForm.pickCard(side))
  // Until a photo is picked for this side, the sample picture is shown. Reading the property
  // inside the observer makes the card redraw when its photo changes.
  const card = RealNameForm[side]
  return (
    <button type="button" className={styles.card} onClick={() => pick()}>
      <img src={card?.preview ?? picture(image)} alt="" />
      {caption}
    </button>
  )
})

/**
 * The keyboard is closed before the form is submitted. The promise is returned so that the button
 * receives the whole submission and not just its start.
 */
function submit(): Promise<unknown> {
  closeKeyboard()
  return RealNameForm.submit()
}

/** The form of the name check. */
export const RealNameFields = observer(function RealNameFields() {
  // The fields are controlled by this shared object, not by component state, so what was typed is
  // not lost merely because the component is unmounted.
  const form = RealNameForm
  useShield(true)
  return (
    <PageBody className={styles.page}>
      <h2>请完善您的个人信息</h2>
      <label className={styles.field}>
        真实姓名
        <input
          value={form.realName}
          placeholder="请输入您的真实姓名"
          autoComplete="off"
          onInput={(event) => (form.realName = event.currentTarget.value)}
        />
      </label>
      <label className={styles.field}>
        身份证号
        <input
          value={form.number}
          placeholder="请输入您的身份证号"
          autoComplete="off"
          onInput={(event) => (form.number = event.currentTarget.value)}
        />
      </label>
      {form.isArtificial && (
        <>
          <h2>请上传身份证正反面照</h2>
          <div className={styles.cards}>
            {cards.map((card) => (
              <Card key={card.side} {...card} />
            ))}
          </div>
        </>
      )}
      <div className={styles.agreement}>
        <Tick isOn={form.isAgree} onChange={(isOn) => (form.isAgree = isOn)}>
          阅读并同意
        </Tick>
        <AgreementLink id={1} title="实名认证协议" color="var(--accent)">
          《实名认证》
        </AgreementLink>
      </div>
      <LGBtn onTap={submit}>提交认证</LGBtn>
      <div className={styles.tips}>
        <p>温馨提醒:</p>
        <p>系统会根据您的真人认证图片和您填写的身份信息做比对,请正确填写哦</p>
        <p>
          如果智能审核无法提交,可以切换到人工审核提交资料,联系客服会第一时间为您处理
          <button type="button" onClick={form.switchVerifyType}>
            切换到{form.isArtificial ? '智能' : '人工'}认证
          </button>
        </p>
        <button type="button" onClick={KeFuManager.startChat}>
          在线客服
        </button>
      </div>
    </PageBody>
  )
})
