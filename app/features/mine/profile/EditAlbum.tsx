/*
 * Shows the uploads of new pictures before the stored ones, in one strip that ends with a button
 * to the album page. A tap on a stored picture opens the viewer at that picture. Until the media
 * are loaded, the strip holds just the uploads and the button.
 */
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { newPictures } from '@/services/mine/ownMedia'
import { UserProfileData } from '@/services/mine/userProfileData'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { UploadTile } from '@/ui/UploadTile'
import styles from './EditAlbum.module.css'
import { EditTitle } from './EditTitle'

/** The pictures of the album in a row, and a button that opens the album. */
export const EditAlbum = observer(function EditAlbum() {
  const pictures = UserProfileData.media.value?.picture ?? []
  // The viewer gets the addresses in the order of the tiles, so the index of a tapped tile also
  // finds its picture here: the third stored picture passes index 2.
  const urls = pictures.map(({ resource }) => resource)
  return (
    <section>
      <EditTitle note={`(最多可上传${SystemConfig.getPictureNum}张)`}>个人相册</EditTitle>
      <div className={styles.strip}>
        {newPictures.list.map((upload) => (
          <div key={upload.id}>
            <UploadTile upload={upload} of={newPictures} />
          </div>
        ))}
        {pictures.map(({ id, resource }, index) => (
          <KivImg
            key={id}
            url={resource}
            width={88}
            height={88}
            radius={10}
            onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls })}
          />
        ))}
        <button
          type="button"
          className={styles.add}
          aria-label="我的相册"
          onClick={() => void Navigator.push('MY_ALBUM')}
        >
          <Icon name="plus" size={28} />
        </button>
      </div>
    </section>
  )
})
