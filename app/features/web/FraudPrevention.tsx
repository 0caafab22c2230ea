import type { PageProps } from '@/navigation/routeTable'
import { FullWebPage } from './FullWebPage'

/** Explains how to recognise frauds. */
export default function FraudPrevention({ close }: PageProps) {
  return <FullWebPage url="fraud_prevention" ground="#ff677d" onBack={() => close()} />
}
