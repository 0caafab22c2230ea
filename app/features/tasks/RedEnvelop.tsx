import type { TaskFinishSignal } from '@contract/records/signals'
import { awardName } from '@/core/tables'
import type { PopupProps } from '@/navigation/present'
import { DONE, PersonalTaskData } from '@/services/tasks/personalTaskData'
import { Envelope } from './Envelope'

/** The envelope of a finished task: whoever opens it claims the award. One of yesterday holds none any more, and closes. */
export default function RedEnvelop({ signal, close }: PopupProps & { signal: TaskFinishSignal }) {
  const open = async () => {
    const { task_id: id, task_type: type } = signal
    const award = await PersonalTaskData.claim(id, type)
    if (!award && PersonalTaskData.find(id, type)?.status !== DONE) close()
    return award && [{ num: award.num, name: awardName(award.type) }]
  }
  return <Envelope heading={`完成「${signal.task_name}」`} open={open} close={() => close()} />
}
