import type { TaskFinishSignal } from '@contract/records/signals'
import { awardName } from '@/core/tables'
import type { PopupProps } from '@/navigation/present'
import { DONE, PersonalTaskData } from '@/services/tasks/personalTaskData'
import { Envelope } from './Envelope'

/**
 * The envelope for a finished task. Opening it claims the award. If that is no longer possible, for example on the
 * next day, the envelope closes.
 */
export default function RedEnvelop({ signal, close }: PopupProps & { signal: TaskFinishSignal }) {
  const open = async () => {
    const { task_id: id, task_type: type } = signal
    const award = await PersonalTaskData.claim(id, type)
    if (!award && PersonalTaskData.find(id, type)?.status !== DONE) close()
    return award && [{ num: award.num, name: awardName(award.type) }]
  }
  return <Envelope heading={`完成「${signal.task_name}」`} open={open} close={() => close()} />
}
