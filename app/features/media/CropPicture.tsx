import { useEffect, useRef, useState } from 'react'
import Cropper, { type Area } from 'react-easy-crop'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { cropJpeg } from '@/platform/pictures'
import { LGBtn } from '@/ui/LGBtn'
import styles from './CropPicture.module.css'

/** Lets the user choose a square part of a picture, by moving and zooming it. */
export default function CropPicture({ picture, close }: PopupProps<Blob> & { picture: Blob }) {
  const [address] = useState(() => URL.createObjectURL(picture))
  useEffect(() => () => URL.revokeObjectURL(address), [address])
  const [crop, setCrop] = useState({ x: 0, y: 0 })
  const [zoom, setZoom] = useState(1)
  const area = useRef<Area | null>(null)

  const unreadable = () => {
    Toast.show('无法识别该图片,请换一张', 'center')
    close()
  }
  const confirm = async () => {
    if (!area.current) return // the picture has not loaded yet
    const square = await cropJpeg(picture, area.current).catch(unreadable)
    if (square) close(square)
  }
  return (
    <div className={styles.page}>
      <h2 className={styles.title}>选择区域</h2>
      <div className={styles.stage}>
        <Cropper
          image={address}
          aspect={1}
          crop={crop}
          zoom={zoom}
          onCropChange={setCrop}
          onZoomChange={setZoom}
          onCropComplete={(_, pixels) => (area.current = pixels)}
          mediaProps={{ onError: unreadable }}
        />
      </div>
      <div className={styles.buttons}>
        <LGBtn outlined width={120} height={40} titleSize={16} onTap={() => close()}>
          取消
        </LGBtn>
        <LGBtn width={120} height={40} titleSize={16} onTap={confirm}>
          确定
        </LGBtn>
      </div>
    </div>
  )
}
