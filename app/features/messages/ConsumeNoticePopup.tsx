import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './popupLines.module.css'

interface Props extends PopupProps {
  /** Prices of the peer in coins: for a message, a minute of a voice call, and a minute of a video call. */
  chat: number
  voice: number
  video: number
}

/** Explains what a chat costs. */
export default observer(function ConsumeNoticePopup({ chat, voice, video, close }: Props) {
  const { getChatSetting: setting, GJ: price } = SystemConfig
  const showRecord = () => {
    void Navigator.push('COIN_RECORD')
    close()
  }
  return (
    <Card title="收费提示" tone="dark" buttons={<CardBtn onTap={showRecord}>查看消费记录</CardBtn>}>
      <div className={styles.lines}>
        <p>
          1.当前聊天消息收费:<em>{chat}金豆/条</em>
          <em>,{String(setting.recv_message_time ?? '')}</em>
          内未对方回复系统自动退回消耗金豆,系统赠送聊天卡/搭讪卡不退回
        </p>
        <p>
          2.当前聊天语音通话{price}:<em>{voice}金豆/分钟</em>
        </p>
        <p>
          3.当前聊天视频通话{price}:<em>{video}金豆/分钟</em>
        </p>
        <p>
          4.系统自动为您优先使用聊天卡
          <img src={picture('common/chat_card')} alt="" />
          、搭讪卡
          <img src={picture('common/accost_card')} alt="" />
          、视频券
          <img src={picture('common/private_coupon')} alt="" />
          等赠送福利
        </p>
        <p>
          <em>5.相互关注</em>, 免费聊天
        </p>
        <p>6.倾诉值达到指定等级还能开启指定聊天特权</p>
      </div>
    </Card>
  )
})
