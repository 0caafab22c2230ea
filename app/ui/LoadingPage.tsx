import { picture } from './picture'
import styles from './placeholder.module.css'
import { Spinner } from './Spinner'

interface Props {
  /** Set when the data could not be had: the page then offers to try again. */
  onRetry?: () => void
}

/** What stands in place of a page until its data has come. */
export const LoadingPage = ({ onRetry }: Props) =>
  onRetry ? (
    <button type="button" className={styles.view} onClick={onRetry}>
      <img src={picture('common/network_error')} alt="" />
      加载失败,点击重试
    </button>
  ) : (
    <div className={styles.view} role="status" aria-label="加载中">
      <Spinner />
    </div>
  )
