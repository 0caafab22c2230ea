import type { DailyWiringData } from '@contract/records/signals'
import { useEffect } from 'react'
import { ReportEnum } from '@/core/enums'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { TIM } from '@/services/im/tim'
import { ReportManager } from '@/services/main/reportManager'
import { Net } from '@/services/net'
import { LGBtn } from '@/ui/LGBtn'
import { usePicked, UserPick } from './UserPick'

interface Props extends PopupProps {
  data: DailyWiringData
}

/** The suggested people of the day: one tap greets all who are ticked. */
export default function DailyWiringPopup({ data, close }: Props) {
  const people = Object.values(data.list)
  const [picked, flip] = usePicked(people.map(({ id }) => id))
  useEffect(() => ReportManager.report(ReportEnum.DAILY_WIRING_POPUP), [])
  const open = () => {
    if (picked.length === 0) return Toast.show('至少选择一个缘分哦', 'center')
    for (const id of picked) void TIM.sendDailyWiring(id)
    Toast.show('缘分已发出，等待对方回复吧～', 'center')
    ReportManager.report(ReportEnum.DAILY_WIRING_CLICK)
    close()
  }
  const dismiss = () => {
    Net.closeWiringPopup().catch(() => {})
    close()
  }
  return (
    <UserPick title="今日缘分" people={people} picked={picked} onFlip={flip} onClose={dismiss}>
      <LGBtn width={279} colors={['#ff74cb', '#ff6082']} onTap={open}>
        开启缘分
      </LGBtn>
    </UserPick>
  )
}
