/*
 * Shows the album with its uploads and lets the user add and remove pictures. Stored pictures come
 * from the shared `media` store and uploads from `newPictures`; the grid gets both. The loading
 * view, the empty view and the grid exclude one another, and the button to add a picture appears
 * once the media are loaded.
 */
import { PASSED, REVIEWING } from '@contract/codes'
import type { UserMediaItem } from '@contract/records/media'
import { SystemConfig } from '@/core/systemConfig'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { pickFiles } from '@/platform/filePicker'
import { newPictures, removePicture } from '@/services/mine/ownMedia'
import { UserProfileData } from '@/services/mine/userProfileData'
import { AppBar } from '@/ui/AppBar'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import { PictureGrid, type ReviewedPicture } from '../PictureGrid'
import styles from './MyAlbumPage.module.css'

const { media } = UserProfileData

const reviewed = ({ id, resource, status, reason }: UserMediaItem): ReviewedPicture => {
  // Any status other than these two is shown as refused, so a new code needs its own case here.
  const state = status === REVIEWING ? 'reviewing' : status === PASSED ? 'approved' : 'refused'
  return { id, resource, state, reason }
}

/** Adds a picture, unless the album is full. Pictures that are still being uploaded take a place, too. */
async function uploadPic(): Promise<void> {
  const most = SystemConfig.getPictureNum
  // With a limit of 8, 6 stored pictures and 2 uploads make 8, and the picker does not open.
  const count = (media.value?.picture.length ?? 0) + newPictures.list.length
  if (count >= most) return Toast.show(`相册最多支持上传${most}张哦, 请删除一些吧~`, 'bottom')
  const [file] = await pickFiles('image', 1)
  // If the user picks nothing, `file` is undefined and the album stays as it is.
  if (file) void newPictures.add(file)
}

/** All pictures of the album, each with the state of its review. */
export default observer(function MyAlbumPage({ close }: PageProps) {
  // `look` is handed over apart from `media`, here and as the retry, so it must stay bound to its
  // store.
  useScreen(() => ({ start: media.look }))
  const pictures = media.value?.picture.map(reviewed)
  // While the media are not loaded, `pictures` is undefined and this is false, so a loading album
  // is not taken for an empty one.
  const isEmpty = pictures?.length === 0 && newPictures.list.length === 0
  return (
    <>
      <AppBar title="我的相册" onBack={() => close()} />
      <PageBody className={styles.page}>
        {!pictures && <LoadingPage onRetry={media.hasFailed ? media.look : undefined} />}
        {pictures && isEmpty && <NullDataView />}
        {pictures && !isEmpty && (
          <PictureGrid pictures={pictures} uploads={newPictures} remove={removePicture} />
        )}
      </PageBody>
      {pictures && (
        <footer className={styles.bottom}>
          <LGBtn width={295} height={48} onTap={uploadPic}>
            上传相册
          </LGBtn>
        </footer>
      )}
    </>
  )
})
