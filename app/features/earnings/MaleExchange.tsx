import type { PageProps } from '@/navigation/routeTable'
import { ExchangePage } from './ExchangePage'

const INCOME = 1

/**
 * The user's points, without the earnings of the last days. In spite of its name, women see this page, too: the user's
 * own tab opens it for everybody who has not passed the name check.
 */
export default function MaleExchange({ args, close }: PageProps<number>) {
  return <ExchangePage title={args === INCOME ? '积分收益' : '积分兑换'} onBack={() => close()} />
}
