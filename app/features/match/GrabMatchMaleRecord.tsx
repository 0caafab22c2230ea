import type { PageProps } from '@/navigation/routeTable'
import { maleRecord, GrabMatchRecord } from './GrabMatchRecord'

export default function GrabMatchMaleRecord({ close }: PageProps) {
  return <GrabMatchRecord load={maleRecord} close={close} />
}
