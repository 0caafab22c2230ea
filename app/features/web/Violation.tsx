import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** The penalties for users who break the rules. */
export default function Violation({ close }: PageProps) {
  return <FullWebPage url="violation" ground="#d3ebff" onBack={() => close()} />
}
