import type { ReactNode } from 'react'
import { Navigator } from '@/navigation/navigator'
import type { OwnUploads } from '@/services/mine/ownUpload'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import { askToDelete, removeNow } from './deletion'
import styles from './PictureGrid.module.css'
import { type ReviewState, StatusBadge } from './StatusBadge'
import { UploadTile } from '@/ui/UploadTile'

export interface ReviewedPicture {
  id: number
  resource: string
  state: ReviewState
  reason: string | null
  /** Drawn over the lower left corner. */
  corner?: ReactNode
}

interface Props {
  pictures: ReviewedPicture[]
  /** Pictures that are still being uploaded. They come first. */
  uploads: OwnUploads
  remove: (id: number) => Promise<void>
}

const QUESTION = '确定删除该图片吗?'

/** The user's pictures, each with the state of its review. Refused pictures are deleted without a question. */
export const PictureGrid = observer(function PictureGrid({ pictures, uploads, remove }: Props) {
  const urls = pictures.map(({ resource }) => resource)
  const [drop] = useRunning(({ id, state }: ReviewedPicture) => {
    const removeIt = () => remove(id)
    return state === 'refused' ? removeNow(removeIt) : askToDelete(QUESTION, removeIt)
  })
  return (
    <div className={styles.grid}>
      {uploads.list.map((upload) => (
        <div key={`upload_${upload.id}`} className={styles.cell}>
          <UploadTile upload={upload} of={uploads} />
        </div>
      ))}
      {pictures.map((picture, index) => (
        <div key={picture.id} className={styles.cell}>
          <KivImg
            url={picture.resource}
            radius={10}
            onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls })}
          />
          <button type="button" className={styles.drop} aria-label="删除" onClick={() => drop(picture)}>
            <Icon name="close_circle" size={20} />
          </button>
          {picture.corner && <div className={styles.corner}>{picture.corner}</div>}
          <div className={styles.badge}>
            <StatusBadge state={picture.state} solid reason={`拒绝通过原因: ${picture.reason ?? ''}`} />
          </div>
        </div>
      ))}
    </div>
  )
})
