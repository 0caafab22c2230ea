import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { VPModel } from '@/services/vip/vpModel'
import { LGBtn } from '@/ui/LGBtn'
import { VPCard } from './VPCard'
import styles from './VPRequiredBS.module.css'

/** Tells the user that a feature is only for members, and offers the membership. */
export default function VPRequiredBS({ close }: PopupProps) {
  useEffect(() => VPModel.getConfig(), [])
  const open = () => {
    close()
    void Navigator.push('VP_PAGE')
  }
  return (
    <div className={styles.sheet}>
      <VPCard isOffer />
      <LGBtn width={235} onTap={open}>
        去开通{SystemConfig.VP}
      </LGBtn>
    </div>
  )
}
