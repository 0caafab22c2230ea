/*
 * Serves both ends of a deletion with one page. Without `isGone` it shows the form, which hands
 * over to `deleteAccount` once the box is ticked; with it, the page shows the farewell, and going
 * back leads to the login page. The form never switches to the farewell itself, since that choice
 * comes from the page's arguments.
 */
import { useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { backToLogin } from '@/services/login/returnToLogin'
import { deleteAccount } from '@/services/settings/deletion'
import { AppBar } from '@/ui/AppBar'
import { LGBtn } from '@/ui/LGBtn'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './AccountLogout.module.css'
import { RoundTick } from './RoundTick'

/**
 * Each text is also the React key of its paragraph, so no two may be equal.
 */
const losses = [
  '1、身份信息、账户信息等权限 ',
  '2、所有金豆 ',
  '3、交易记录 ',
  '4、好友关系、聊天记录',
  '5、请确保所有关系已完结且无纠纷，账户注销后，历史交易可能产生的资金退回权益将视为自动放弃',
]

function DeletionForm() {
  // Starts unticked whenever the form is mounted, so the consent has to be given anew.
  const [isKnown, setKnown] = useState(false)
  const confirm = async () => {
    if (isKnown) await deleteAccount()
    else Toast.show('请先确认知晓改行为不可恢复~', 'bottom')
  }
  return (
    <>
      <section className={styles.losses}>
        <h2>注销账号后视为放弃以下权力：</h2>
        {losses.map((loss) => (
          <p key={loss}>{loss}</p>
        ))}
      </section>
      <LGBtn onTap={confirm}>确认注销</LGBtn>
      <div className={styles.known}>
        <RoundTick name="我已知晓注销行为不可恢复" isOn={isKnown} onChange={setKnown} />
        我已知晓注销行为不可恢复
      </div>
    </>
  )
}

const Farewell = () => (
  <section className={styles.farewell}>
    <img src={picture('system/logout')} alt="" />
    <h2>账号已注销</h2>
    <p>感谢您对Kivora的支持！如需再次使用Kivora需重新注册或使用手机号快速登录</p>
  </section>
)

/** Deletes the account. When that is done (`isGone`), the page says so, and leads to the login page. */
export default function AccountLogout({ args, close }: PageProps<{ isGone: true } | void>) {
  // Opening the page without arguments counts as not yet deleted.
  const isGone = args?.isGone ?? false
  // Returns true just when it has started the way to the login page itself. The arrow in the title
  // bar makes the same choice, so both must change together.
  useBackKey(() => {
    if (isGone) void backToLogin()
    return isGone
  })
  return (
    <>
      <AppBar
        title={isGone ? '注销成功' : '账号注销'}
        onBack={() => (isGone ? void backToLogin() : close())}
      />
      <PageBody className={styles.page}>{isGone ? <Farewell /> : <DeletionForm />}</PageBody>
    </>
  )
}
