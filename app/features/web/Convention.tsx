import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** How people treat one another here. */
export default function Convention({ close }: PageProps) {
  return <FullWebPage url="convention" ground="#ffdfdb" onBack={() => close()} />
}
