/*
 * Shows the pictures of a complaint as a grid, each with a button to remove it, and passes newly
 * picked ones to the complaint. The list itself belongs to the complaint; this component only
 * draws it and calls `add` and `remove`.
 */
import { MOST_REPORT_PICTURES } from '@contract/limits'
import { AssestManager } from '@/services/media/assestManager'
import type { Complaint } from '@/services/help/complaint'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture as drawing } from '@/ui/picture'
import { raiseShield } from '@/ui/shell/useShield'
import styles from './PickedPictures.module.css'

/** The pictures that go with a complaint, and a tile that adds more as long as there is room. */
export const PickedPictures = observer(function PickedPictures({ complaint }: { complaint: Complaint }) {
  // `failed` is compared by identity, so it has to be the same object as the entry in `pictures`
  // for the failure to appear on its tile. `add` is used without its object and has to be bound.
  const { pictures, failed, add } = complaint
  const remove = (picture: (typeof pictures)[number]) => {
    complaint.remove(picture)
    raiseShield()
  }
  // `add` runs only after the picker has answered; if the picker rejects, nothing is added.
  const loadPic = async () => add(await AssestManager.toPick())
  return (
    <div className={styles.grid}>
      {pictures.map((picture) => (
        <div key={picture.preview} className={styles.cell}>
          <img src={picture.preview} alt="" />
          {picture === failed && <p className={styles.failed}>上传失败</p>}
          <button type="button" className={styles.drop} aria-label="删除" onClick={() => remove(picture)}>
            <Icon name="close_circle" size={20} />
          </button>
        </div>
      ))}
      {pictures.length < MOST_REPORT_PICTURES && (
        <button type="button" className={styles.cell} aria-label="添加图片" onClick={() => void loadPic()}>
          <img src={drawing('mine/addMedia')} alt="" />
        </button>
      )}
    </div>
  )
})
