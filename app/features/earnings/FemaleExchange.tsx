import type { PageProps } from '@/navigation/routeTable'
import { ExchangePage } from './ExchangePage'

/** The points of whoever has proven his name, with what the last days have brought. */
export default function FemaleExchange({ close }: PageProps) {
  return <ExchangePage title="我的积分" hasFigures onBack={() => close()} />
}
