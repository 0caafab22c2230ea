import { MALE, PASSED } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './popupLines.module.css'

const INCOME = 1

/** Explains how messages and calls turn into points. */
export default observer(function ProfileNoticePopup({ close }: PopupProps) {
  const { getChatSetting: setting, GJ: price } = SystemConfig
  const { userInfo } = UserModel
  const authenticate = () => {
    void Navigator.push('AUTHENTICATION')
    close()
  }
  const showIncome = () => {
    if (userInfo?.sex === MALE) void Navigator.push('MALE_EXCHANGE', INCOME)
    else void Navigator.push('FEMALE_EXCHANGE')
    close()
  }
  const points = (key: string) => <em> +{String(setting[key] ?? '')} </em>
  const seconds = (key: string) => <em>{String(setting[key] ?? '')}秒</em>
  return (
    <Card title="积分提示" tone="dark" buttons={<CardBtn onTap={showIncome}>查看收益</CardBtn>}>
      <div className={styles.lines}>
        <p>
          1.<em>{String(setting.recv_message_time ?? '')}</em>内回复消息即可获取收益,根据设置的收费{price}
          获得对应积分,对方使用卡券只能获得固定积分
        </p>
        <p>
          2.聊天卡:
          <img src={picture('common/chat_card')} alt="" />
          {points('chat_card_dot')}积分
        </p>
        <p>
          3.搭讪卡:
          <img src={picture('common/accost_card')} alt="" />
          {points('accost_card_dot')}积分
        </p>
        <p>
          4.{seconds('voice_sell_time')}优惠券-语音通话:
          <img src={picture('common/private_coupon')} alt="" />
          {points('sell_voice_dot')}积分
        </p>
        <p>
          5.{seconds('video_sell_time')}优惠券-视频通话:
          <img src={picture('common/private_coupon')} alt="" />
          {points('sell_video_dot')}积分
        </p>
        <p>
          6.<em>相互关注</em>, 免费聊天
        </p>
        <p>
          7.实名认证通过能获得更多积分奖励和权限哦,当前状态:
          {userInfo?.real_name_auth === PASSED ? (
            <span className={styles.done}>已认证</span>
          ) : (
            <button type="button" onClick={authenticate}>
              未认证,去认证&gt;&gt;
            </button>
          )}
        </p>
      </div>
    </Card>
  )
})
