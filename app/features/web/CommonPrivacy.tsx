import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { WebViewWidget } from './WebViewWidget'

/** A document whose address and title come from the server. */
export default function CommonPrivacy({
  args: { url, title },
  close,
}: PageProps<{ url: string; title: string }>) {
  return (
    <>
      <AppBar title={title} onBack={() => close()} />
      <WebViewWidget url={url} />
    </>
  )
}
