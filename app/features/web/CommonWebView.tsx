import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** A web page that fills the screen. */
export default function CommonWebView({ args, close }: PageProps<string>) {
  return <FullWebPage url={args} ground="var(--ground)" onBack={() => close()} />
}
