/*
 * Renders a popup with a list of awards, an optional title and one button that closes it. The
 * popup's type picks the picture at the top and the wording of the button, while the type of an
 * award picks its image, its size and its name.
 */
import { awardName } from '@/core/tables'
import type { TaskAwardParams } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { AperturePainter } from '@/ui/AperturePainter'
import { AwardImage, isMoney } from '@/ui/AwardImage'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import styles from './AwardsPopups.module.css'

const SIGN_IN = 1

/** Announces the awards for a sign-in or a task, or a share of the weekly pool. */
export default function AwardsPopups({
  awards: { title, type, list },
  close,
}: PopupProps & { awards: TaskAwardParams }) {
  // Two values are called type here: inside the list callback it is the award's, outside it is the
  // popup's. For a popup of type 1 the picture is system/award_top_bg_1 and the button says 明天继续.
  return (
    <div className={styles.box}>
      <div className={styles.halo}>
        <AperturePainter />
      </div>
      <div className={styles.card}>
        {title && <h2 className={styles.title}>{title}</h2>}
        <ul className={styles.awards}>
          {list.map(({ num, type }, index) => (
            <li key={index}>
              <AwardImage type={type} size={isMoney(type) ? 32 : 48} />
              <b>
                +{num}
                {awardName(type)}
              </b>
            </li>
          ))}
        </ul>
        <LGBtn width={211} height={40} titleSize={16} onTap={() => close()}>
          {type === SIGN_IN ? '明天继续' : '开心收下'}
        </LGBtn>
      </div>
      <img className={styles.top} src={picture(`system/award_top_bg_${type}`)} alt="" />
    </div>
  )
}
