import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** Explains the banner with which the receiver of a gift sees who has sent it. */
export default function OnTvView({ close }: PageProps) {
  return <FullWebPage url="ontv" ground="#44188b" onBack={() => close()} />
}
