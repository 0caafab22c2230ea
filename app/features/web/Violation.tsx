import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** What happens to whoever breaks the rules. */
export default function Violation({ close }: PageProps) {
  return <FullWebPage url="violation" ground="#d3ebff" onBack={() => close()} />
}
