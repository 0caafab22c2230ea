import type { PageProps } from '@/navigation/routeTable'
import { ExchangePage } from './ExchangePage'

const INCOME = 1

/** The points of everybody else: the balance alone. */
export default function MaleExchange({ args, close }: PageProps<number>) {
  return <ExchangePage title={args === INCOME ? '积分收益' : '积分兑换'} onBack={() => close()} />
}
