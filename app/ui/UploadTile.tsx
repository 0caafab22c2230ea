/*
 * Draws one upload from its current fields and hands retry and cancel to `of`, keeping no state of
 * its own.
 */
import type { OwnUpload, OwnUploads } from '@/services/mine/ownUpload'
import { Icon } from './Icon'
import { observer } from './observer'
import { raiseShield } from './shell/useShield'
import styles from './UploadTile.module.css'

/** A picture that is being uploaded, with the progress in per cent, or a retry button. Fills its surroundings. */
export const UploadTile = observer(function UploadTile({
  upload,
  of,
}: {
  upload: OwnUpload
  of: OwnUploads
}) {
  // Read while drawing, so that `observer` can draw the tile again when MobX reports a change to
  // them. `progress` is scaled by 99 and rounded down: 0.5 gives 49%, and 1 still gives 99%.
  const { preview, hasFailed, isBeingNamed, progress } = upload
  // Can be tapped during the upload and after a failure, but not while `isBeingNamed`, when its
  // button is left out.
  const cancel = () => {
    of.cancel(upload)
    raiseShield()
  }
  return (
    <div className={styles.tile}>
      <img src={preview} alt="" />
      {hasFailed ? (
        <button type="button" className={styles.cover} onClick={() => void of.retry(upload)}>
          重试
        </button>
      ) : (
        <div className={styles.cover} role="status" aria-label="上传中">
          {Math.floor(progress * 99)}%
        </div>
      )}
      {!isBeingNamed && (
        <button type="button" className={styles.drop} aria-label="取消上传" onClick={cancel}>
          <Icon name="close_circle" size={18} />
        </button>
      )}
    </div>
  )
})
