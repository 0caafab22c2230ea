import type { BannerItem } from '@contract/records/config'
import styles from './Banners.module.css'
import { Carousel } from './Carousel'
import { KivImg } from './KivImg'

interface Props {
  banners: BannerItem[]
  onTap: (banner: BannerItem) => void
}

/** A low strip of pictures that change by themselves. */
export const Banners = ({ banners, onTap }: Props) => (
  <div className={styles.strip}>
    {banners.length > 0 && (
      <Carousel
        key={banners.length}
        pause={3000}
        slides={banners.map((banner) => (
          <KivImg
            key={banner.pic}
            url={banner.pic}
            width={343}
            height={72}
            radius={10}
            onTap={() => onTap(banner)}
          />
        ))}
      />
    )}
  </div>
)
