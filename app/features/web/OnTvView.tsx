import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** How a gift is shown to everybody. */
export default function OnTvView({ close }: PageProps) {
  return <FullWebPage url="ontv" ground="#44188b" onBack={() => close()} />
}
