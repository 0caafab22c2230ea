import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** The web chat of the customer service. The loading text always says 0%, since an iframe reports no progress. */
export default function Kefu53View({ args, close }: PageProps<string>) {
  return <FullWebPage url={args} ground="#fff" waiting="正在连接客服(0%)" onBack={() => close()} />
}
