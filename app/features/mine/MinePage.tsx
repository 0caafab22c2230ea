import { reaction } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { isOnMineTab } from '@/services/main/mainTabs'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { AuthenticationData } from '@/services/verify/authenticationData'
import { VPModel } from '@/services/vip/vpModel'
import { MineSign } from '@/ui/MineSign'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import { MineAction } from './MineAction'
import { MineBaseInfo } from './MineBaseInfo'
import { MineFuli } from './MineFuli'
import { MineHead } from './MineHead'
import styles from './MinePage.module.css'
import { MineVP } from './MineVP'

/** Updates the user's counters, balances, tasks and checks each time the tab comes into view. */
class MinePageState {
  dispose = () => {}

  start(): void {
    const refresh = () => {
      UserStatusManager.getStatisticInfo()
      UserStatusManager.getAccountInfo()
      UserStatusManager.getOtherAccountInfo()
      void PersonalTaskData.get()
      VPModel.getConfig()
      if (!SystemConfig.isAuditMode) AuthenticationData.look()
    }
    this.dispose = reaction(isOnMineTab, (isShown) => isShown && refresh(), { fireImmediately: true })
  }
}

/** The user's own tab: profile, balances, tasks and settings. */
export default function MinePage() {
  useScreen(() => new MinePageState())
  return (
    <PageBody className={styles.page}>
      <MineHead />
      <MineBaseInfo />
      <MineVP />
      <MineFuli />
      <MineSign />
      <MineAction />
    </PageBody>
  )
}
