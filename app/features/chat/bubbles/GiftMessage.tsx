import type { ReactNode } from 'react'
import { formatReal } from '@/core/text'
import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import styles from './GiftMessage.module.css'
import { linkOf } from './media'
import { ReadMark } from './ReadMark'

interface Props extends Pick<BubbleProps, 'msg'> {
  title: ReactNode
  /** Coins that the gift has cost, or points that it has earned. */
  amount?: ReactNode
  /** Whether the gift is a greeting. It then has a badge over the picture, and a smaller title. */
  isGreeting?: boolean
}

function GiftCard({ msg, title, amount, isGreeting }: Props) {
  const { name = '', num = 1 } = msg.attr as { name?: string; num?: number }
  return (
    <div className={cx(styles.card, msg.isSelf && styles.own, isGreeting && styles.greeting)}>
      <div className={styles.text}>
        <b>{title}</b>
        <span>
          {name}x{num}
        </span>
        {amount && <em>{amount}</em>}
        {msg.isSelf && <ReadMark msg={msg} />}
      </div>
      <div className={styles.picture}>
        <img className={styles.ground} src={picture('common/gift_bg')} alt="" />
        <KivImg className={styles.gift} url={linkOf(msg)} hideLoading />
        {isGreeting && (
          <img className={styles.badge} src={picture(msg.isSelf ? 'chat/hi' : 'chat/to_hi')} alt="" />
        )}
      </div>
    </div>
  )
}

const points = (score: number) => score !== 0 && `${formatReal(score)}积分`

export function GiftMessage({ msg }: BubbleProps) {
  const { isSelf, score, attr } = msg
  // `is_kn` is set for gifts from the sender's bag.
  const title = `${isSelf ? '送出' : '送你'}${'is_kn' in attr ? '背包' : ''}礼物`
  const price = Number(attr.price ?? 0)
  return <GiftCard msg={msg} title={title} amount={isSelf ? price !== 0 && `${price}金豆` : points(score)} />
}

/** A blind box, and the gift that was in it. */
export function BlindBoxMessage({ msg }: BubbleProps) {
  const { box_name, price = 0 } = msg.attr as { box_name?: string; price?: number }
  return <GiftCard msg={msg} title={box_name} amount={`${price}金豆`} />
}

/** A gift that was sent as a greeting. */
export const DailyWiringMessage = ({ msg }: BubbleProps) => (
  <GiftCard
    msg={msg}
    title={msg.isSelf ? '送出搭讪礼物' : '收到搭讪礼物'}
    amount={!msg.isSelf && points(msg.score)}
    isGreeting
  />
)
