import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '@/ui/LGBtn'
import { Card } from '@/ui/popup/Card'
import { AgreementLink } from '@/ui/AgreementLink'
import styles from './AppPrivacyPopup.module.css'

const INDENT = ' '.repeat(7)

const points = `1.为更好的帮您找到心仪的朋友,会根据您设置的条件来向您做推荐;
2.您在发布动态时可以附带位置,我们需要使用您的位置信息,您可以随时开启或关闭此授权;
3.您可以随时访问、更正、删除您的个人信息,我们也提供了注销和反馈的渠道;
4.未经您的同意, 我们不会从第三方获取,共享或向其提供您的信息;
5.点击同意即表示您已阅读并同意全部条款。`

const Links = () => (
  <>
    <AgreementLink id={5} title="用户协议" color="#2b7cff">
      《用户协议》
    </AgreementLink>
    和
    <AgreementLink id={2} title="隐私政策" color="#2b7cff">
      《隐私政策》
    </AgreementLink>
  </>
)

/** Asks for the consent that the app needs before anything else. */
export default function AppPrivacyPopup({ close }: PopupProps<boolean>) {
  const buttons = (
    <div className={styles.buttons}>
      <LGBtn onTap={() => close(true)}>同意</LGBtn>
      <button type="button" className={styles.refuse} onClick={() => close(false)}>
        不同意并退出APP
      </button>
    </div>
  )
  return (
    <Card title="欢迎使用Kivora!" accent tone="dark" buttons={buttons}>
      <div className={styles.text}>
        <p>
          {INDENT}Kivora重视并致力保障您的个人隐私, 我们根据监管要求更新了
          <Links />, 特说明如下:
        </p>
        <p>{points}</p>
        <p>
          {INDENT}我们非常重视您的个人信息保护。关于个人信息收集和使用的详细信息, 您可以点击
          <Links />
          进行了解。
        </p>
      </div>
    </Card>
  )
}
