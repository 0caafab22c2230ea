/*
 * Shows either the upload of a new avatar or the present avatar as a button. The first entry of
 * `newAvatar.list` decides: while there is one, its tile takes the place of the button, so another
 * picture cannot be chosen here.
 */
import { AssestManager } from '@/services/media/assestManager'
import { newAvatar } from '@/services/mine/ownMedia'
import { UserModel } from '@/services/mine/userModel'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import { UploadTile } from '@/ui/UploadTile'
import styles from './EditHead.module.css'
import { EditTitle } from './EditTitle'

/** The avatar, as a button to choose another one, or the upload of a new avatar. */
export const EditHead = observer(function EditHead() {
  const [upload] = newAvatar.list
  const [edit] = useRunning(async () => {
    const picture = await AssestManager.picCropped()
    // Without a picture the present avatar stays. The upload is not awaited, so `edit` ends once
    // it is handed over and the tile shows the rest.
    if (picture) void newAvatar.replace(picture)
  })
  return (
    <section className={styles.row}>
      <EditTitle note="(上传自拍能获得更多关注哦)">头像</EditTitle>
      {upload ? (
        <div className={styles.upload}>
          <UploadTile upload={upload} of={newAvatar} />
        </div>
      ) : (
        <button type="button" className={styles.avatar} aria-label="更换头像" onClick={() => edit()}>
          <KivImg url={UserModel.userInfo?.original_avatar ?? ''} width={60} height={60} radius={10} />
          <Icon name="arrow_right" size={16} />
        </button>
      )}
    </section>
  )
})
