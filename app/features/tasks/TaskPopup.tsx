/*
 * Shows the tasks it is given as rows, or a picture with a different heading when the list is
 * empty. `TaskReward` draws the end of a row and claims awards itself, but hands an unfinished
 * task back to `go`, because only the popup can close itself.
 */
import type { TaskItem } from '@contract/records/tasks'
import type { PopupProps } from '@/navigation/present'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './TaskPopup.module.css'
import { TaskReward } from './TaskReward'

/** The next tasks. The list does not change while the popup is open, but each task shows its current state. */
export default observer(function TaskPopup({ tasks, close }: PopupProps & { tasks: TaskItem[] }) {
  // Closes the popup before the jump starts, so that the jump does not begin with the popup still
  // in place.
  const go = ({ jump_route }: TaskItem) => {
    close()
    ServerJumpManager.jumpRoute(jump_route)
  }
  // Each row looks up its task by id and type, and falls back to the task passed in if nothing is
  // found.
  return (
    <div className={styles.box}>
      <div className={styles.card}>
        <img className={styles.top} src={picture('system/task_coin_bg')} alt="" />
        <h2 className={styles.title}>
          {tasks.length > 0 ? '完成任务即可获得众多惊喜奖励哦~' : '没有更多任务啦,明天再来哦～'}
        </h2>
        {tasks.length > 0 ? (
          <div className={styles.list}>
            {tasks.map((task) => (
              <article key={`${task.type}_${task.id}`} className={styles.row}>
                <h3>{task.name}</h3>
                <TaskReward task={PersonalTaskData.find(task.id, task.type) ?? task} onGo={go} />
              </article>
            ))}
          </div>
        ) : (
          <img className={styles.empty} src={picture('common/null_data')} alt="" />
        )}
      </div>
      <CloseBelow tone="red" onTap={() => close()} />
    </div>
  )
})
