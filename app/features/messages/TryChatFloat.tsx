import type { TryChatItem } from '@contract/records/match'
import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { Navigator } from '@/navigation/navigator'
import { UserOnlineModel } from '@/services/chat/peerModels'
import { TryChatData } from '@/services/messages/tryChatData'
import { Floating } from '@/ui/Floating'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import styles from './TryChatFloat.module.css'
import { Turning } from '@/ui/Turning'

const PAUSE = 5000

const Person = observer(function Person({ person }: { person: TryChatItem }) {
  const { id, avatar, nickname, sex } = person
  const open = () => void Navigator.push('CHAT_DIALOG', { userId: id, avatar, nickname, sex })
  return (
    <button type="button" className={styles.person} aria-label={`与${nickname}免费畅聊`} onClick={open}>
      <KivImg url={avatar} className={styles.avatar} />
      {UserOnlineModel.get(id) === 1 && <i className={styles.online} />}
    </button>
  )
})

/** A floating button for the people with whom the user can chat for free. Hidden if there are none. */
export const TryChatFloat = observer(function TryChatFloat() {
  useEffect(() => void untilLoaded(TryChatData.people.get), [])
  const people = TryChatData.people.value ?? []
  if (SystemConfig.isAuditMode || people.length === 0) return null
  return (
    <Floating top={10} right={4} bottom={55}>
      <div className={styles.entry}>
        <Turning
          items={people}
          keyOf={({ id }) => id}
          pause={PAUSE}
          render={(person) => <Person person={person} />}
        />
        <span className={styles.label}>免费畅聊中</span>
      </div>
    </Floating>
  )
})
