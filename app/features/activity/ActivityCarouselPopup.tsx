import type { BannerItem, BannerRsp } from '@contract/records/config'
import type { PopupProps } from '@/navigation/present'
import { ActivityManager } from '@/services/activity/activityManager'
import { Carousel } from '@/ui/Carousel'
import { KivImg } from '@/ui/KivImg'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './ActivityCarouselPopup.module.css'

const PAUSE = 3000

/** The running activities as tall pictures, one after the other. A tap opens the activity. */
export default function ActivityCarouselPopup({ banners, close }: PopupProps & { banners: BannerRsp }) {
  const jump = (banner: BannerItem) => {
    close()
    ActivityManager.open(banner)
  }
  return (
    <div className={styles.popup}>
      <h2 hidden>活动</h2>
      <div className={styles.box}>
        <Carousel
          arrows
          pause={PAUSE}
          slides={banners.list.map((banner, index) => (
            <button
              key={index}
              type="button"
              className={styles.banner}
              aria-label="查看活动"
              onClick={() => jump(banner)}
            >
              <KivImg url={banner.pic} />
            </button>
          ))}
        />
      </div>
      <CloseBelow tone="dim" onTap={() => close()} />
    </div>
  )
}
