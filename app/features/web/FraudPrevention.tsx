import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** How to see through a fraud. */
export default function FraudPrevention({ close }: PageProps) {
  return <FullWebPage url="fraud_prevention" ground="#ff677d" onBack={() => close()} />
}
