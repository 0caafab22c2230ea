import type { PageProps } from '@/navigation/routeTable'
import { ExchangePage } from './ExchangePage'

/**
 * The user's points, with the earnings of the last days. In spite of its name, men see this page, too: the user's own
 * tab opens it for everybody who has passed the name check.
 */
export default function FemaleExchange({ close }: PageProps) {
  return <ExchangePage title="我的积分" hasFigures onBack={() => close()} />
}
