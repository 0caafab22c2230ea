import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { KeFuManager } from '@/services/help/keFuManager'
import { LGBtn } from '@/ui/LGBtn'
import { Card } from '@/ui/popup/Card'
import styles from './popupLines.module.css'

const pitches = [
  '加客服联系方式开权限?',
  '引导QQ/微信裸聊?',
  '诱导去其他平台聊天划算?',
  '礼物可返现?',
  '缴纳保证金押金?',
  '以恋爱为由引导投资理财?',
  '发送联系方式显示星号空白需要解锁?',
  '视频看不见/语音听不见需要解锁?',
  '倾诉值不够平台不让发/看?',
]

/** Warns of common frauds. Its first two buttons open pages above the popup; the last one closes it. */
export default function RiskRemindPopup({ close }: PopupProps) {
  const buttons = (
    <div className={styles.buttons}>
      <LGBtn height={36} titleSize={15} onTap={() => void Navigator.push('FRAUD_PREVENTION')}>
        了解更多诈骗套路
      </LGBtn>
      <LGBtn height={36} titleSize={15} onTap={() => KeFuManager.startChat()}>
        点我去联系客服
      </LGBtn>
      <LGBtn height={36} titleSize={15} onTap={() => close()}>
        我知道了
      </LGBtn>
    </div>
  )
  return (
    <Card title="官方提醒 谨防诈骗" tone="dark" buttons={buttons}>
      <p className={styles.label}>这些诈骗行为将严肃处理!!!</p>
      <div className={styles.lines}>
        {pitches.map((pitch, index) => (
          <p key={pitch}>
            <b>
              {index + 1}. {pitch}
            </b>
            <em>假的!</em>
          </p>
        ))}
      </div>
    </Card>
  )
}
