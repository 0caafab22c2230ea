import { GiftEffects } from '@/services/gifts/giftEffects'
import { appState } from '@/services/main/appState'
import { observer } from '@/ui/observer'
import { GiftBannerItem } from './GiftBannerItem'
import { GiftShow } from './GiftShow'

/** The gifts that come in, over every page. */
export default observer(function GiftOverlay() {
  const { current } = GiftEffects.effects
  return (
    <>
      {/* A banner that nobody has seen comes again. */}
      {appState.isVisible && <GiftBannerItem />}
      {current && <GiftShow key={current.id} gift={current} />}
    </>
  )
})
