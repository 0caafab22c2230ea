import styles from './RowSkeleton.module.css'

/** Stands where rows will come. */
export const RowSkeleton = () => (
  <div className={styles.rows} aria-label="加载中">
    {Array.from({ length: 6 }, (_, index) => (
      <div key={index}>
        <i />
        <i />
        <i />
      </div>
    ))}
  </div>
)
