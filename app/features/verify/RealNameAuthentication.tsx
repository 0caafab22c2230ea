/*
 * Leads the user through the name check by choosing between an introduction, the form and the
 * result. The choice depends on two things: the status in the checks that `ChecksPage` supplies,
 * and the flag `RealNameForm.isOpen`, which the buttons here set. Both the introduction and a
 * refused result lead to the same form.
 */
import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import { textHideSuffix } from '@/core/text'
import type { PageProps } from '@/navigation/routeTable'
import { KeFuManager } from '@/services/help/keFuManager'
import { RealNameForm } from '@/services/verify/realNameForm'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import { ChecksPage } from './ChecksPage'
import styles from './RealNameAuthentication.module.css'
import { RealNameFields } from './RealNameFields'

/**
 * Only sets the shared flag; the page observes it and replaces the introduction or the result with
 * the form.
 */
const openForm = () => void (RealNameForm.isOpen = true)

const Introduction = () => (
  <PageBody className={styles.page}>
    <img className={styles.picture} src={picture('common/real_name_1')} alt="" />
    <h2 className={styles.title}>您还没有实名认证</h2>
    <p className={styles.line}>通过后解锁更多权限,还能获得更多曝光哦</p>
    <LGBtn width={295} onTap={openForm}>
      开始认证
    </LGBtn>
  </PageBody>
)

/**
 * A refused check has no entry here because its text contains the reason, which is known only when
 * `Result` is drawn.
 */
const results: Record<number, { image: string; title: string; line?: string }> = {
  [REVIEWING]: {
    image: 'examine_wait',
    title: '实名认证审核中',
    line: '我们将在1~3工作日内完成审核，请耐心等待',
  },
  [PASSED]: { image: 'examine_success', title: '实名认证成功' },
}

function Result({ status, reason, real_name, number }: UserIdentifyItem) {
  const refused = {
    image: 'examine_fail',
    title: '实名认证未通过审核，请重新提交',
    line: `拒绝原因: ${reason}`,
  }
  const { image, title, line } = results[status] ?? refused
  return (
    <PageBody className={styles.page}>
      <img className={styles.picture} src={picture(`system/${image}`)} alt="" />
      <h2 className={styles.title}>{title}</h2>
      {line && <p className={styles.line}>{line}</p>}
      {status === REFUSED && (
        <button type="button" className={styles.service} onClick={KeFuManager.startChat}>
          如有疑问,请联系客服
        </button>
      )}
      <dl className={styles.person}>
        <dt>真实姓名</dt>
        <dd>{textHideSuffix(real_name ?? '', 1)}</dd>
        <dt>身份证号</dt>
        <dd>{textHideSuffix(number ?? '', 10)}</dd>
      </dl>
      {status === REFUSED && (
        <LGBtn width={295} onTap={openForm}>
          重新提交
        </LGBtn>
      )}
    </PageBody>
  )
}

/** The name check: the user proves name and identity number with a live check, or with photos of the identity card. */
export default observer(function RealNameAuthentication({ close }: PageProps) {
  // The flag lives in `RealNameForm` and outlasts this page. Without the reset, a form left open
  // earlier would appear at once instead of the introduction or the refusal.
  useScreen(() => ({ start: () => void (RealNameForm.isOpen = false) }))
  return (
    <ChecksPage title="实名认证" close={close}>
      {({ real_name: item }) => {
        // The flag alone is not enough to show the form. Once a submitted check has the status
        // REVIEWING, the result appears even though `isOpen` is still true.
        const isOpen = item.status === 0 || item.status === REFUSED
        if (isOpen && RealNameForm.isOpen) return <RealNameFields />
        return item.status === 0 ? <Introduction /> : <Result {...item} />
      }}
    </ChecksPage>
  )
})
