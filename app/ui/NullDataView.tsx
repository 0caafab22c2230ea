import { picture } from './picture'
import styles from './placeholder.module.css'

/** What an empty list shows. */
export const NullDataView = ({ text = '暂无数据～' }: { text?: string }) => (
  <div className={styles.view}>
    <img src={picture('common/null_data')} alt="" />
    {text}
  </div>
)
