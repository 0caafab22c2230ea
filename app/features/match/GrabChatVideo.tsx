import { VIDEO } from '@contract/codes'
import type { PageProps } from '@/navigation/routeTable'
import { GrabChatPage } from './GrabChatPage'

export default function GrabChatVideo({ close }: PageProps) {
  return <GrabChatPage type={VIDEO} close={close} />
}
