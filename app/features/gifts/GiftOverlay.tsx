import { GiftEffects } from '@/services/gifts/giftEffects'
import { appState } from '@/services/main/appState'
import { observer } from '@/ui/observer'
import { GiftBannerItem } from './GiftBannerItem'
import { GiftShow } from './GiftShow'

/** The animations and banners of gifts, above all pages. */
export default observer(function GiftOverlay() {
  const { current } = GiftEffects.effects
  return (
    <>
      {/* While the app is hidden, there is no banner: it starts again when the user returns. */}
      {appState.isVisible && <GiftBannerItem />}
      {current && <GiftShow key={current.id} gift={current} />}
    </>
  )
})
