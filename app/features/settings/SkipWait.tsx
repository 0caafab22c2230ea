import { RoundTick } from './RoundTick'
import styles from './SkipWait.module.css'

export const WARNING = '（点击确定后将立即注销，请谨慎操作）'

const TEXT = '勾选后可跳过冷静期，直接注销！！'

/** The checkbox to delete the account immediately, without the cooling-off period. */
export const SkipWait = ({ isOn, onChange }: { isOn: boolean; onChange: (isOn: boolean) => void }) => (
  <span className={styles.line}>
    <RoundTick name={TEXT} isOn={isOn} onChange={onChange} />
    {TEXT}
  </span>
)
