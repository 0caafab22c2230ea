/*
 * Asks for a last yes or no and passes the answer to the opener through `close`.
 */
import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { Deletion } from '@/services/settings/deletion'
import { Card, CardBtns } from '@/ui/popup/Card'
import { SkipWait, WARNING } from './SkipWait'

/** The last confirmation of a deletion, for accounts without a bound phone number. */
export default function LogOffPopup({ close }: PopupProps<Deletion>) {
  const [isAtOnce, setAtOnce] = useState(false)
  // Cancelling closes without a value, so the opener can tell it from a confirmation, which
  // carries an object with the state of the checkbox.
  const buttons = (
    <CardBtns other={['取消', () => close()]} main={['确认', () => close({ code: '', isAtOnce })]} />
  )
  return (
    <Card title="真的要注销吗?" wide tone="faint" buttons={buttons} note={WARNING}>
      如遇到问题可以先找客服解决哦，我们希望为您提供更好的服务。
      <SkipWait isOn={isAtOnce} onChange={setAtOnce} />
    </Card>
  )
}
