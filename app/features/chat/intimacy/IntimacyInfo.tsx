import type { IntimacyConfigItem } from '@contract/records/chat'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import { Door } from '@/navigation/door'
import { type PopupProps, present } from '@/navigation/present'
import { ChatSetting } from '@/services/chat/chatSetting'
import { currentLevel, growthRate, missingTo } from '@/services/chat/intimacyLevels'
import { UserIntimacyModel } from '@/services/chat/peerModels'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './IntimacyInfo.module.css'
import { PairHead } from './PairHead'

const rules = new Door(() => import('./IntimacyRules'))

/** `show_rule` if all levels show the same prices, those of the peer. */
const PEER_PRICES = 1
/** `show_rule` if each level shows its own prices. With any other value, no prices are shown. */
const LEVEL_PRICES = 2

interface Prices {
  chatp: number
  voip: number
  vidp: number
}

/** Coins for a message, and for a minute by voice and by video, at levels for which the server names no prices. */
const usual: Prices = { chatp: 3, voip: 20, vidp: 30 }

function pricesAt({ pay_setting }: IntimacyConfigItem, card: ToChatUserInfo): Prices | null {
  if (card.show_rule === PEER_PRICES) return card
  return card.show_rule === LEVEL_PRICES ? { ...usual, ...(pay_setting as Partial<Prices>) } : null
}

function Level({ item, current, card }: { item: IntimacyConfigItem; current: number; card: ToChatUserInfo }) {
  const { level, label, exp, unlock } = item
  const isReached = level <= current
  const isNext = level === current + 1
  const prices = pricesAt(item, card)
  return (
    <li className={styles.level}>
      <h3>
        <b>LV.{level} </b>
        {label}
      </h3>
      {unlock[0] && <p>{String(unlock[0].value)}</p>}
      {isNext && <p>距离该等级还差{missingTo(exp, UserIntimacyModel.get(card.id))}</p>}
      {prices && (
        <p className={styles.prices}>
          <span>文字:{prices.chatp}金豆/条</span>
          <span>语音:{prices.voip}金豆/分钟</span>
          <span>视频:{prices.vidp}金豆/分钟</span>
        </p>
      )}
      {(isReached || isNext) && (
        <i className={cx(styles.badge, isNext && styles.next)}>{isReached ? '已达成' : '下一等级'}</i>
      )}
    </li>
  )
}

/** How close a pair is, and what every level brings. */
export default observer(function IntimacyInfo({ card }: PopupProps & { card: ToChatUserInfo }) {
  const { list = [], rule_list = [] } = ChatSetting.intimacyConfig.value ?? {}
  const intimacy = UserIntimacyModel.get(card.id)
  const current = currentLevel(list, intimacy)
  return (
    <div className={styles.dialog}>
      <img className={styles.hearts} src={picture('chat/top_small_love')} alt="" />
      <button
        type="button"
        className={styles.help}
        aria-label="倾诉值升级攻略"
        onClick={() => void present(rules, { rate: growthRate(rule_list, intimacy) })}
      >
        <Icon name="question" size={20} />
      </button>
      <PairHead toUserId={card.id} toAvatar={card.avatar} />
      <section className={styles.panel}>
        <h2>倾诉值等级</h2>
        <ul className={styles.levels} tabIndex={0}>
          {list.map((item) => (
            <Level key={item.level} item={item} current={current} card={card} />
          ))}
        </ul>
      </section>
    </div>
  )
})
