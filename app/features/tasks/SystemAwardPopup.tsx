import type { AwardSignal } from '@contract/records/signals'
import type { PopupProps } from '@/navigation/present'
import { Envelope } from './Envelope'

/** The envelope of what the server has given already. */
export default function SystemAwardPopup({
  signal: { title, award },
  close,
}: PopupProps & { signal: AwardSignal }) {
  const open = async () => award.map(({ num, name }) => ({ num, name }))
  return <Envelope heading={title} open={open} close={() => close()} />
}
