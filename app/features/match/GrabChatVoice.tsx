import { VOICE } from '@contract/codes'
import type { PageProps } from '@/navigation/routeTable'
import { GrabChatPage } from './GrabChatPage'

export default function GrabChatVoice({ close }: PageProps) {
  return <GrabChatPage type={VOICE} close={close} />
}
