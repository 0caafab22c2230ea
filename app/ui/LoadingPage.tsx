import { picture } from './picture'
import styles from './placeholder.module.css'
import { Spinner } from './Spinner'

interface Props {
  /** Set if loading has failed: the page then offers to try again. */
  onRetry?: () => void
}

/** Fills a page, or a part of it, until its data has loaded. */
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
