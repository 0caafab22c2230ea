import { useEffect, useRef } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { BeautyManager } from '@/services/beauty/beautyManager'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { Switch } from '@/ui/Switch'
import { useBackKey } from '@/ui/shell/useLayer'
import { useScreen } from '@/ui/useScreen'
import { BeautyPanel } from './BeautyPanel'
import { BeautyPageState } from './beautyPageState'
import styles from './EffectsBeautySetting.module.css'

function OwnPicture({ track }: { track: MediaStreamTrack }) {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    video.current!.srcObject = new MediaStream([track])
  }, [track])
  return <video ref={video} className={styles.picture} muted autoPlay playsInline disablePictureInPicture />
}

/**
 * Shows the user's camera picture as in video calls, with settings for the beauty effects. Only the button closes
 * the page, not the back key.
 */
export default observer(function EffectsBeautySetting({ close }: PageProps) {
  const state = useScreen(() => new BeautyPageState())
  useBackKey(() => true)
  const { picture, hasCamera } = state
  return (
    <main className={styles.page}>
      {picture ? (
        <OwnPicture track={picture} />
      ) : (
        <p className={styles.hint}>{hasCamera ? '美颜功能加载中,请稍后' : '无法使用相机'}</p>
      )}
      <button type="button" className={styles.back} aria-label="返回" onClick={() => close()}>
        <Icon name="back" size={25} />
      </button>
      <div className={styles.switch}>
        美颜
        <Switch
          name="美颜"
          isOn={BeautyManager.isBeautyOpen}
          onSwitch={async (isOn) => (BeautyManager.isBeautyOpen = isOn)}
        />
      </div>
      <BeautyPanel state={state} />
    </main>
  )
})
