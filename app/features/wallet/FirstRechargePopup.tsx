import { AwardKind } from '@contract/codes'
import type { RechargeRsp } from '@contract/records/wallet'
import { useState } from 'react'
import type { RechargeWayEnum } from '@/core/enums'
import { System } from '@/core/tables'
import type { PopupProps } from '@/navigation/present'
import { RechargeManager } from '@/services/wallet/rechargeManager'
import { AperturePainter } from '@/ui/AperturePainter'
import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import styles from './FirstRechargePopup.module.css'

interface Award {
  type: number
  icon: string
  name: unknown
  num: unknown
}

const AwardPicture = ({ type, icon }: Award) => {
  if (type === AwardKind.GIFT || type === AwardKind.ITEM)
    return <KivImg url={icon} width={40} height={40} hideLoading />
  const name = System.AWARD_TYPE_TO_IMAGE[type]
  return name ? <img src={picture(`common/${name}`)} alt="" /> : null
}

interface Props extends PopupProps {
  /** At least one. */
  packs: RechargeRsp['first_recharge']
  rechargeWayEnum: RechargeWayEnum
}

/** The packs for a first recharge, one on each tab. Closes after a purchase: the next recharge is not the first. */
export default function FirstRechargePopup({ packs, rechargeWayEnum, close }: Props) {
  const [index, setIndex] = useState(0)
  const pack = packs[index]!
  const recharge = async () => {
    if (await RechargeManager.recharge({ id: pack.id, type: 'FIRST_RECHARGE', way: rechargeWayEnum })) close()
  }
  return (
    <div className={styles.popup}>
      <div className={styles.halo}>
        <AperturePainter />
      </div>
      <img className={styles.box} src={picture('recharge/gift_box')} alt="" />
      <div className={styles.card}>
        <h2>首充大礼包</h2>
        <nav className={styles.tabs} role="tablist">
          {packs.map(({ id, name }, place) => (
            <button
              key={id}
              type="button"
              role="tab"
              aria-selected={place === index}
              className={cx(styles.tab, place === index && styles.chosen)}
              onClick={() => setIndex(place)}
            >
              {String(name)}
            </button>
          ))}
        </nav>
        <div className={styles.awards}>
          {(pack.item as Award[]).map((award, place) => (
            <div key={place} className={styles.award}>
              <span>
                <AwardPicture {...award} />
              </span>
              {String(award.name)}
              <b>
                {String(award.num)}
                {System.AWARD_TYPE_TO_UNIT_TEXT[award.type]}
              </b>
            </div>
          ))}
        </div>
        <LGBtn width={211} height={40} titleSize={16} colors={['#ffe9a8', '#ffc95c']} onTap={recharge}>
          <span className={styles.buy}>立即充值</span>
        </LGBtn>
      </div>
    </div>
  )
}
