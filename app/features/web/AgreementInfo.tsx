import { useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { agreementPath } from './agreementPath'
import { WebViewWidget } from './WebViewWidget'

/** One agreement as a page of its own. */
export default function AgreementInfo({ args, close }: PageProps<{ id: number; title: string }>) {
  const [path] = useState(() => agreementPath(args.id))
  return (
    <>
      <AppBar title={args.title} onBack={() => close()} />
      <WebViewWidget url={path} />
    </>
  )
}
