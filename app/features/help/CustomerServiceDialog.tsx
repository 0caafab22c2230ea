import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'

/** An empty page with a title. It exists because messages of the server may open it by its name. */
export default function CustomerServiceDialog({ close }: PageProps) {
  return <AppBar title="在线客服" onBack={() => close()} />
}
