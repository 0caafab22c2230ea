import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'
import { SmallButton } from '@/ui/SmallButton'
import EffectsBeautySetting from './EffectsBeautySetting'
import styles from './TestPage.module.css'

const CHAT = 2

/** For developers: the beauty effects, and a message that the server sends on request. */
export default function TestPage(props: PageProps) {
  return (
    <>
      <EffectsBeautySetting {...props} />
      <div className={styles.test}>
        <SmallButton onTap={() => Net.imTest({ type: CHAT }).catch(tellFailure)}>收个聊天信息</SmallButton>
      </div>
    </>
  )
}
