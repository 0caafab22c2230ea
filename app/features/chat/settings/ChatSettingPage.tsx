import { OFFICIAL, ON } from '@contract/codes'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import { type ReactNode, useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { ChatDialogInfoModel } from '@/services/chat/chatDialogInfoModel'
import { ChatUserInfoData } from '@/services/chat/chatUserInfoData'
import { DialogInfos } from '@/services/chat/dialogInfos'
import { Conversations } from '@/services/im/conversations'
import { UserModel } from '@/services/mine/userModel'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { Switch } from '@/ui/Switch'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import { useScreen } from '@/ui/useScreen'
import styles from './ChatSettingPage.module.css'
import { ChatSettings } from './chatSettings'

const PERSON = 1

const Row = ({ title, onTap }: { title: string; onTap: () => void }) => (
  <button type="button" className={styles.row} onClick={onTap}>
    {title}
    <Icon name="arrow_right" size={18} />
  </button>
)

const ToggleRow = ({
  title,
  ...toggle
}: {
  title: string
  isOn: boolean
  onSwitch: (isOn: boolean) => Promise<unknown>
}) => (
  <div className={styles.row}>
    {title}
    <Switch name={title} {...toggle} />
  </div>
)

const Group = ({ children }: { children: ReactNode }) => <div className={styles.group}>{children}</div>

const Settings = observer(function Settings({ card }: { card: ToChatUserInfo }) {
  const { id: userId, avatar } = card
  const info = ChatDialogInfoModel.getInfoByUserId(userId)
  const settings = useScreen(() => new ChatSettings(userId, avatar))
  const { isAuditMode } = SystemConfig
  const isOfficial = info?.group_flg === OFFICIAL
  const isServicePair = UserModel.isServicePair(info?.group_flg)
  const isFollowed = card.follow === ON
  return (
    <>
      <div className={styles.person} onClick={() => void Navigator.push('PERSONAL_PAGE', userId)}>
        <CommonUserAvatar avatar={avatar} avatarFrame={card.avatar_frame} size={48} />
        <b>{info?.remark.trim() || card.nickname}</b>
        <Icon name="arrow_right" size={18} />
      </div>
      <Group>
        {!isAuditMode && !isOfficial && (
          <ToggleRow
            title="上线提醒我"
            isOn={info?.online_message_notice === ON}
            onSwitch={settings.setOnlineNotice}
          />
        )}
        <ToggleRow
          title="置顶聊天"
          isOn={Conversations.get(userId)?.is_pinned === true}
          onSwitch={settings.pinChat}
        />
        {!isAuditMode && !isOfficial && (
          <ToggleRow title="对TA隐身" isOn={info?.stealth === ON} onSwitch={settings.setOpenHide} />
        )}
        {!isOfficial && <Row title="设置备注名" onTap={() => void Popup.showSetRemarkPopup(userId)} />}
        <Row title="清空聊天记录" onTap={() => void settings.clearMsg()} />
      </Group>
      <Group>
        <Row
          title="举报"
          onTap={() => void Navigator.push('REPORT', { targetId: userId, targetKind: PERSON })}
        />
        {!isServicePair && <ToggleRow title="拉黑" isOn={card.is_black === ON} onSwitch={settings.blackit} />}
      </Group>
      {!isAuditMode && (
        <div className={styles.follow}>
          <LGBtn width={250} height={40} titleSize={15} onTap={() => settings.toFollow(isFollowed)}>
            {isFollowed ? '取消关注' : '加关注'}
          </LGBtn>
        </div>
      )}
    </>
  )
})

/** The settings of one chat. They close with the chat if the peer's account is gone. */
export default observer(function ChatSettingPage({ args: userId, close }: PageProps<number>) {
  const isGone = ChatDialogInfoModel.isGone(userId)
  useEffect(() => {
    if (isGone) close()
  }, [isGone, close])
  return (
    <>
      <AppBar title="聊天设置" onBack={() => close()} />
      <PageBody className={styles.page}>
        {/* The record of the peer is missing before the first message. */}
        <HeldView held={DialogInfos.held(userId)}>
          {() => (
            <HeldView held={ChatUserInfoData.held(userId)}>{(card) => <Settings card={card} />}</HeldView>
          )}
        </HeldView>
      </PageBody>
    </>
  )
})
