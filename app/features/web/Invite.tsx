import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** The invitation campaign. Its web page can copy the user's link and open the invitation poster. */
export default function Invite({ close }: PageProps) {
  return <FullWebPage url="invite" ground="#b354eb" onBack={() => close()} />
}
