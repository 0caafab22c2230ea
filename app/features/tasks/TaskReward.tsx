import type { TaskItem } from '@contract/records/tasks'
import { Popup } from '@/navigation/popup'
import { inTurn } from '@/services/tasks/inTurn'
import { CLAIMED, DONE, OPEN, PersonalTaskData } from '@/services/tasks/personalTaskData'
import { AwardImage, isMoney } from '@/ui/AwardImage'
import { LGBtn } from '@/ui/LGBtn'
import styles from './TaskReward.module.css'

interface Props {
  task: TaskItem
  /** Opens the page or popup in which the task can be done. */
  onGo: (task: TaskItem) => void
}

async function claim({ id, type }: TaskItem): Promise<void> {
  const award = await PersonalTaskData.claim(id, type)
  if (award) inTurn(() => Popup.showAwardsPopup({ title: '', type: 2, list: [award] }))
}

/** The end of a task's row: the award, and a button that opens the task or claims the award. */
export const TaskReward = ({ task, onGo }: Props) => (
  <>
    {task.award && (
      <span className={styles.award}>
        <AwardImage type={task.award.type} size={isMoney(task.award.type) ? 20 : 30} />+{task.award.num}
      </span>
    )}
    <span className={styles.action}>
      {task.status === OPEN && (
        <LGBtn outlined height={24} titleSize={12} onTap={() => onGo(task)}>
          未完成
        </LGBtn>
      )}
      {task.status === DONE && (
        <LGBtn height={24} titleSize={12} onTap={() => claim(task)}>
          领取
        </LGBtn>
      )}
      {task.status === CLAIMED && '已领取'}
    </span>
  </>
)
