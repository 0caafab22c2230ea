/*
 * Shows the user's avatar beside the selfie for the person check, and lets the user replace either
 * while the check is open. Each picture has its own list of uploads, `newAvatar` or `selfies`, and
 * an upload in that list takes the place of the stored picture. The status from `ChecksPage`
 * decides what stands below: the state of the check, a button to close the page, or the buttons
 * for a new attempt.
 */
import { PASSED, REFUSED } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import type { PageProps } from '@/navigation/routeTable'
import { AssestManager } from '@/services/media/assestManager'
import { newAvatar } from '@/services/mine/ownMedia'
import type { OwnUploads } from '@/services/mine/ownUpload'
import { UserModel } from '@/services/mine/userModel'
import { selfies, takeSelfie } from '@/services/verify/selfie'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { UploadTile } from '@/ui/UploadTile'
import { useRunning } from '@/ui/useRunning'
import { ChecksPage } from './ChecksPage'
import { CheckState } from './CheckState'
import styles from './RealPersonAuthentication.module.css'

const SIDE = 90

async function editHead(): Promise<void> {
  // Without a chosen picture nothing is replaced. The upload is not awaited, so the button is done
  // as soon as it has started; `Picture` shows the upload from then on.
  const avatar = await AssestManager.picCropped()
  if (avatar) void newAvatar.replace(avatar)
}

/** The current picture, or the upload that will replace it. */
const Picture = observer(function Picture({ url, uploads }: { url: string; uploads: OwnUploads }) {
  // Only the first upload is shown, and it takes precedence over the stored picture.
  const [upload] = uploads.list
  return upload ? (
    <UploadTile upload={upload} of={uploads} />
  ) : (
    <KivImg url={url} width={SIDE} height={SIDE} radius={10} />
  )
})

const Selfie = observer(function Selfie({ url }: { url: string }) {
  const [take] = useRunning(takeSelfie)
  // The button for the first selfie appears only when there is neither a stored picture nor an
  // upload. As soon as `takeSelfie` adds an upload, this branch shows it.
  if (url || selfies.list.length > 0) return <Picture url={url} uploads={selfies} />
  return (
    <button type="button" aria-label="拍摄认证图片" onClick={() => take()}>
      <img src={picture('mine/addMedia')} alt="" />
    </button>
  )
})

const Body = observer(function Body({ item, close }: { item: UserIdentifyItem; close: () => void }) {
  const { status, resource } = item
  // Open means never submitted or refused. Status 0 shows the buttons without a state, REFUSED
  // shows the state and the buttons, PASSED the state and a button that closes the page, and
  // REVIEWING the state alone.
  const isOpen = status === 0 || status === REFUSED
  return (
    <PageBody className={styles.page}>
      <div className={styles.pictures}>
        <figure>
          <div className={styles.picture}>
            <Picture url={UserModel.userInfo?.original_avatar ?? ''} uploads={newAvatar} />
          </div>
          <figcaption>当前头像</figcaption>
        </figure>
        <figure>
          <div className={styles.picture}>
            <Selfie url={resource ?? ''} />
          </div>
          <figcaption>
            认证图片
            <small>(不会替换当前头像)</small>
          </figcaption>
        </figure>
      </div>
      {status !== 0 && <CheckState item={item} />}
      {status === PASSED && <LGBtn onTap={close}>我知道了</LGBtn>}
      {isOpen && (
        <>
          <div className={styles.buttons}>
            <LGBtn outlined onTap={editHead}>
              更换头像
            </LGBtn>
            <LGBtn onTap={takeSelfie}>{status === REFUSED ? '重新认证' : '提交认证'}</LGBtn>
          </div>
          <div className={styles.tips}>
            <em>温馨提示:</em>
            <p>1、进行真人认证前, 您的头像需要更换成本人生活照, 不然会导致真人审核不通过</p>
            <p>2、您的真人认证图片将会作为实名认证的材料,清晰的自拍实名更容易通过哦</p>
          </div>
        </>
      )}
    </PageBody>
  )
})

/** The person check: a selfie is compared with the user's avatar. */
export default function RealPersonAuthentication({ close }: PageProps) {
  return (
    <ChecksPage title="真人认证" close={close}>
      {(checks) => <Body item={checks.real_person} close={close} />}
    </ChecksPage>
  )
}
