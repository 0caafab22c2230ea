import type { AwardSignal } from '@contract/records/signals'
import type { PopupProps } from '@/navigation/present'
import { Envelope } from './Envelope'

/** An envelope with awards that the user already has. */
export default function SystemAwardPopup({
  signal: { title, award },
  close,
}: PopupProps & { signal: AwardSignal }) {
  const open = async () => award.map(({ num, name }) => ({ num, name }))
  return <Envelope heading={title} open={open} close={() => close()} />
}
