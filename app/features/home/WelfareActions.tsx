import { OFFICIAL } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { UserModel } from '@/services/mine/userModel'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RockAni } from '@/ui/RockAni'
import { useRunning } from '@/ui/useRunning'
import styles from './WelfareActions.module.css'

const ORDINARY = 1

/** The button beside the titles of the home tab. It opens the tasks or, for official accounts, a search by number. */
export const WelfareActions = observer(function WelfareActions() {
  const [openTasks] = useRunning(() =>
    PersonalTaskData.getPopupTaskList().then((tasks) => void Popup.showTaskPopup(tasks), tellFailure),
  )
  const group = UserModel.userInfo?.group_flg
  if (group === OFFICIAL)
    return (
      <button
        type="button"
        className={styles.action}
        aria-label="按编号查找"
        onClick={() => void Popup.showSearchNumberPopup()}
      >
        <Icon name="search" size={22} />
      </button>
    )
  if (group !== ORDINARY || SystemConfig.isAuditMode) return null
  return (
    <button type="button" className={styles.action} aria-label="任务" onClick={() => openTasks()}>
      <RockAni>
        <img src={picture('common/fuli')} alt="" />
      </RockAni>
    </button>
  )
})
