import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { PageBody } from '@/ui/PageBody'
import styles from './ExchangeApplySuccess.module.css'

/** Confirms that a withdrawal was booked. Its buttons also close the form beneath; the back key leads to that form. */
export default function ExchangeApplySuccess({ close }: PageProps) {
  const leave = () => close(true)
  return (
    <>
      <AppBar title="兑换申请" onBack={leave} />
      <PageBody className={styles.page}>
        <span className={styles.mark}>
          <Icon name="check" size={44} />
        </span>
        <h2>已提交兑换申请</h2>
        <p>预计2个工作日内到账，请耐心等待</p>
        <LGBtn height={48} onTap={leave}>
          我知道了
        </LGBtn>
      </PageBody>
    </>
  )
}
