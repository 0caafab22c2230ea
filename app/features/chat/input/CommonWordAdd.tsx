import { LONGEST_COMMON_WORD } from '@contract/limits'
import type { PageProps } from '@/navigation/routeTable'
import { Begun } from '@/services/begun'
import { ChatSetting } from '@/services/chat/chatSetting'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { CountedText } from '@/ui/CountedText'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import styles from './CommonWordAdd.module.css'

const sentence = new Begun('')

/** Adds a sentence that the user wants to send often. */
export default observer(function CommonWordAdd({ close }: PageProps) {
  const save = async () => {
    try {
      await sentence.handIn(ChatSetting.addCommonWord)
      close()
    } catch (error) {
      tellFailure(error)
    }
  }
  return (
    <>
      <AppBar title="自定义常用语" onBack={() => close()} />
      <PageBody className={styles.page}>
        <CountedText
          rows={3}
          longest={LONGEST_COMMON_WORD}
          placeholder="请输入自定义常用语"
          value={sentence.value}
          onText={sentence.write}
        />
        <LGBtn width={200} height={40} titleSize={16} onTap={save}>
          保存
        </LGBtn>
      </PageBody>
    </>
  )
})
