import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'

export default function BlindBoxPage({ close }: PageProps) {
  return <AppBar title="礼物盲盒" onBack={() => close()} />
}
