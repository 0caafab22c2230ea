import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import { Card } from '@/ui/popup/Card'
import styles from './TeenagerWarnPopup.module.css'

const WARNING =
  'Kivora禁止未满18周岁的未成年人注册使用，若您是未成年人，请退出应用，或者开启青少年模式，感谢您的配合！'

/** Tells a new user about teenager mode. The link opens the page of the mode above the popup; the button closes it. */
export default function TeenagerWarnPopup({ close }: PopupProps) {
  const answered = () => (Global.profile.hasShowFirstTimeTeenagerMode = true)
  const turnOn = () => {
    answered()
    void Navigator.push('TEENAGERS_MODE')
  }
  const goOn = () => {
    answered()
    close()
  }
  const button = (
    <LGBtn width={211} height={42} titleSize={16} onTap={goOn}>
      我已年满18岁
    </LGBtn>
  )
  return (
    <Card buttons={button}>
      <img className={styles.picture} src={picture('system/teenagers_mode')} alt="" />
      <h2 className={styles.title}>青少年模式</h2>
      <p className={styles.text}>{WARNING}</p>
      <button type="button" className={styles.link} onClick={turnOn}>
        开启青少年模式 &gt;
      </button>
    </Card>
  )
}
