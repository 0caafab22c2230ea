import { FEMALE, MALE } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { mayHide } from '@/services/mine/stealth'
import { UserModel } from '@/services/mine/userModel'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './OpenStealthWarnPopup.module.css'

const EFFECTS = [
  '隐身状态下:',
  '1.用户将在平台的推荐列表看不到您',
  '2.平台相关推荐也会关闭',
  '3.查看别人主页不会留下访问记录',
].join('\n')

/** Explains what it means to be hidden. Users who may hide confirm it, the others are offered the VIP membership. */
export default function OpenStealthWarnPopup({ close }: PopupProps<boolean>) {
  const { userInfo } = UserModel
  const canOpen = mayHide()
  const becomeMember = () => {
    close()
    void Navigator.push('VP_PAGE')
  }
  const decline = canOpen
    ? (userInfo?.sex === FEMALE || userInfo?.sex === MALE) && '我再想想'
    : userInfo?.sex === FEMALE && '取消'
  const buttons = (
    <>
      {decline && (
        <CardBtn outlined width={112} onTap={() => close(false)}>
          {decline}
        </CardBtn>
      )}
      <CardBtn width={decline ? 112 : undefined} onTap={canOpen ? () => close(true) : becomeMember}>
        {canOpen ? '确定隐身' : `开通${SystemConfig.VP}`}
      </CardBtn>
    </>
  )
  return (
    <Card title="开启隐身" buttons={buttons}>
      <p className={styles.effects}>{EFFECTS}</p>
    </Card>
  )
}
