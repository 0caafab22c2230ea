import { useEffect, useState } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { parseTime } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import styles from './MoneyLine.module.css'
import { costOf, incomeOf } from './moneyLine'
import { ReadMark } from './ReadMark'

type Money = ReturnType<typeof costOf>

function Pill({ money, onTap }: { money: Money; onTap: () => void }) {
  if (!money) return null
  const { text, icon } = money
  if (!icon) return <span className={styles.pill}>{text}</span>
  return (
    <button type="button" className={styles.pill} onClick={onTap}>
      <img src={picture(`common/${icon}`)} alt="" />
      {text}
      <Icon name="double_right" size={12} />
    </button>
  )
}

/** Under the user's own message: what it cost, and whether it was read. A tap explains the prices of this peer. */
export const ConsumeWidget = observer(function ConsumeWidget({
  msg,
  room,
}: Pick<BubbleProps, 'msg' | 'room'>) {
  const explain = () => {
    const { chatp = 0, voip = 0, vidp = 0 } = room.card ?? {}
    void Popup.showConsumeNoticePopup(chatp, voip, vidp)
  }
  return (
    <div className={styles.line}>
      {!SystemConfig.isAuditMode && <Pill money={costOf(msg)} onTap={explain} />}
      <ReadMark msg={msg} />
    </div>
  )
})

/** What a message earns the user, until the time to answer runs out. */
function Income({ msg }: Pick<BubbleProps, 'msg'>) {
  const [, setExpired] = useState(false)
  useEffect(() => {
    const left = Number(parseTime(msg.get_expire_time)) - Date.now()
    if (left < 0) return
    const timer = setTimeout(() => setExpired(true), left + 1)
    return () => clearTimeout(timer)
  }, [msg.get_expire_time])
  return <Pill money={incomeOf(msg)} onTap={() => void Popup.showProfileNoticePopup()} />
}

/** Under a message of the peer: what it earns the user. A tap explains how points are earned. */
export const ProfileWidget = observer(function ProfileWidget({ msg }: Pick<BubbleProps, 'msg'>) {
  return SystemConfig.isAuditMode || !incomeOf(msg) ? null : <Income msg={msg} />
})
