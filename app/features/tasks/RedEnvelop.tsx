import type { TaskFinishSignal } from '@contract/records/signals'
import { awardName } from '@/core/tables'
import type { PopupProps } from '@/navigation/present'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { Envelope } from './Envelope'

/** The envelope of a finished task: whoever opens it claims the award. */
export default function RedEnvelop({ signal, close }: PopupProps & { signal: TaskFinishSignal }) {
  const open = async () => {
    const award = await PersonalTaskData.claim(signal.task_id, signal.task_type)
    return award && [{ num: award.num, name: awardName(award.type) }]
  }
  return <Envelope heading={`完成「${signal.task_name}」`} open={open} close={() => close()} />
}
