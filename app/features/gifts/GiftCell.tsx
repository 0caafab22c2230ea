import type { GiftItem } from '@contract/records/gifts'
import { BLIND_BOX } from '@/services/gifts/knapsack'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { picture } from '@/ui/picture'
import styles from './GiftCell.module.css'

const PLAIN = 1
const TAGS: Record<number, string | undefined> = { 2: '限定', 3: '稀有', 4: '专属' }

interface Props {
  gift: GiftItem
  isSelected: boolean
  /** The intimacy of sender and receiver is too low for the gift. */
  isLocked: boolean
  onTap: () => void
}

/** A gift of the catalogue with its price, or one that the user owns, with the number of pieces. */
export function GiftCell({ gift, isSelected, isLocked, onTap }: Props) {
  const { name, icon, price, tag, gift_type, knapsack_num: owned } = gift
  const isOwned = owned !== null
  return (
    <button
      type="button"
      className={cx(styles.cell, isSelected && styles.selected)}
      aria-pressed={isSelected}
      onClick={onTap}
    >
      <span className={styles.picture}>
        <KivImg url={icon} width={56} height={56} hideLoading />
        {!isOwned && gift_type === BLIND_BOX && <i className={styles.box}>盲盒</i>}
        {!isOwned && tag !== PLAIN && <i className={styles.tag}>{TAGS[tag]}</i>}
        {isLocked && (
          <i className={styles.lock}>
            <Icon name="lock" size={18} label="未解锁" />
          </i>
        )}
      </span>
      <b>{name}</b>
      {isOwned ? (
        <small>拥有: {owned}</small>
      ) : (
        <small>
          <img src={picture('common/coin')} alt="" /> {price}
        </small>
      )}
    </button>
  )
}
