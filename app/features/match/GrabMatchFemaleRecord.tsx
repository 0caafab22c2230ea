import type { PageProps } from '@/navigation/routeTable'
import { femaleRecord, GrabMatchRecord } from './GrabMatchRecord'

export default function GrabMatchFemaleRecord({ close }: PageProps) {
  return <GrabMatchRecord load={femaleRecord} close={close} />
}
