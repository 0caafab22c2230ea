/*
 * Draws a column of tasks, with their progress, an optional extra task and a TaskReward. The
 * function go is handed down as onGo and sends the user to where the task is done, either by a
 * server route or by the sign-in popup. Progress formats the counts, as a time for the event codes
 * that the caller names in durations.
 */
import type { TaskItem } from '@contract/records/tasks'
import { formatSecond } from '@/core/timeTexts'
import { Popup } from '@/navigation/popup'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { SignTaskData } from '@/services/tasks/signTaskData'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import styles from './TaskList.module.css'
import { TaskReward } from './TaskReward'

const WELFARE_PAGE = 'FU_LI'

interface Props {
  tasks: TaskItem[]
  /** The `event_code`s of tasks whose progress is a number of seconds. */
  durations: string[]
}

/** Opens the page on which the task can be done. If that is the welfare page, opens the popup of the daily sign-in. */
function go({ jump_route }: TaskItem): void {
  if (jump_route !== WELFARE_PAGE) return ServerJumpManager.jumpRoute(jump_route)
  // The popup draws its days from SignTaskData, so the record is fetched first. If that fails,
  // tellFailure gets the error and no popup opens.
  SignTaskData.getSignTask().then(() => void Popup.showSignPopup(), tellFailure)
}

function Progress({ task, isDuration }: { task: TaskItem; isDuration?: boolean }) {
  const { current, num, unit } = task.finish
  // The field current is text. For a duration task, 90 is parsed and goes to formatSecond; a text
  // that does not start with a number parses to NaN, which fails the comparison, so it is shown
  // unchanged. A negative number is shown unchanged too.
  const seconds = Number.parseInt(current, 10)
  return (
    <p className={styles.progress}>
      {isDuration && seconds >= 0 ? formatSecond(seconds) : current}/{num}
      {unit}
    </p>
  )
}

/** The tasks of one kind, each with its progress, its award and a button. */
export const TaskList = ({ tasks, durations }: Props) => (
  <div className={styles.list}>
    {tasks.map((task) => {
      // Takes the first extra task and ignores the rest; null or an empty array gives undefined,
      // and the second line is left out. Its progress is not treated as a time.
      const [extra] = task.extra_task ?? []
      return (
        <article key={task.id} className={styles.row}>
          <div className={styles.task}>
            <div className={styles.line}>
              {task.pic && <KivImg url={task.pic} width={38} height={38} radius={12} hideLoading />}
              <div>
                <h3 className={styles.name}>
                  {task.name}
                  {task.desc && (
                    <button
                      type="button"
                      aria-label="说明"
                      onClick={() => void Popup.showCommonNoticePopup(task.name, task.desc)}
                    >
                      <Icon name="question" size={16} />
                    </button>
                  )}
                </h3>
                <Progress task={task} isDuration={durations.includes(task.event_code)} />
              </div>
            </div>
            {extra && (
              <div className={styles.line}>
                {extra.pic && <KivImg url={extra.pic} width={38} height={38} radius={12} hideLoading />}
                <div>
                  <h3 className={styles.name}>{extra.name}</h3>
                  <Progress task={extra} />
                </div>
              </div>
            )}
          </div>
          <TaskReward task={task} onGo={go} />
        </article>
      )
    })}
  </div>
)
