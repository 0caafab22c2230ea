import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** The rules for how users treat each other. */
export default function Convention({ close }: PageProps) {
  return <FullWebPage url="convention" ground="#ffdfdb" onBack={() => close()} />
}
