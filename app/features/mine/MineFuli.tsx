import { PASSED } from '@contract/codes'
import type { ReactNode } from 'react'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { formatScore } from '@/core/text'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { UserModel } from '@/services/mine/userModel'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Turning } from '@/ui/Turning'
import styles from './MineFuli.module.css'

/** The argument with which the points page has the title "points income". */
const INCOME = 1

interface CardProps {
  title: string
  subtitle: ReactNode
  /** An amount, at the top right. */
  figure?: string
  /** The name of the card's picture, and of the CSS class with its colours. */
  look: 'yaoqing' | 'qianbao' | 'shouyi' | 'fuli'
  onTap: () => unknown
}

/** Amounts with more characters than this are written smaller, so that they are not cut off. */
const LONG = 10

const Card = ({ title, subtitle, figure = '', look, onTap }: CardProps) => (
  <button type="button" className={cx(styles.card, styles[look])} onClick={() => void onTap()}>
    <img src={picture(`mine/${look}`)} alt="" />
    <b className={styles.title}>{title}</b>
    <span className={cx(styles.figure, figure.length > LONG && styles.long)}>{figure}</span>
    <span className={styles.subtitle}>{subtitle}</span>
  </button>
)

/** The names of the tasks that are still open, one after the other. */
const ToDo = observer(() => (
  <Turning
    items={[...new Set(PersonalTaskData.getNotFinishTask())]}
    keyOf={(name) => name}
    pause={5000}
    vertical
    render={(name) => name}
  />
))

/** Opens the invitation page. The first time, the user has to accept its terms. */
async function openInvite(): Promise<void> {
  if (!Global.profile.hasAgreeInvitePrivacy) {
    if (!(await Popup.showInvitePrivacyWarnPopup())) return
    Global.profile.hasAgreeInvitePrivacy = true
  }
  void Navigator.push('INVITE')
}

function openEarnings(): void {
  if (UserModel.userInfo?.real_name_auth === PASSED) void Navigator.push('FEMALE_EXCHANGE')
  else void Navigator.push('MALE_EXCHANGE', INCOME)
}

/** The cards for invitations, coins, earnings and tasks. */
export const MineFuli = observer(function MineFuli() {
  const { isAuditMode, isOpenInvite, getModuleInvite, getModuleRecharge } = SystemConfig
  return (
    <>
      <div className={styles.cards}>
        {!isAuditMode && isOpenInvite && (
          <Card title="邀请有礼" subtitle={getModuleInvite} look="yaoqing" onTap={openInvite} />
        )}
        <Card
          title="我的金豆"
          subtitle={getModuleRecharge}
          figure={String(UserModel.coin ?? 0)}
          look="qianbao"
          onTap={() => Navigator.push('WALLET')}
        />
      </div>
      {!isAuditMode && (
        <div className={styles.cards}>
          <Card
            title="我的收益"
            subtitle={SystemConfig.getModuleProfit}
            figure={`${formatScore(UserModel.score ?? 0)} 元`}
            look="shouyi"
            onTap={openEarnings}
          />
          <Card title="红包福利" subtitle={<ToDo />} look="fuli" onTap={() => Navigator.push('FU_LI')} />
        </div>
      )}
    </>
  )
})
