import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'

/** Holds nothing but its title. Notices may name it. */
export default function CustomerServiceDialog({ close }: PageProps) {
  return <AppBar title="在线客服" onBack={() => close()} />
}
