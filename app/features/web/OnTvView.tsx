import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** Explains the banner that shows the receiver of a gift who has sent it. */
export default function OnTvView({ close }: PageProps) {
  return <FullWebPage url="ontv" ground="#44188b" onBack={() => close()} />
}
