import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** The invitation campaign. Its page copies the user's link and opens his poster. */
export default function Invite({ close }: PageProps) {
  return <FullWebPage url="invite" ground="#b354eb" onBack={() => close()} />
}
