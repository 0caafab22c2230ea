import { LONGEST_GREETING } from '@contract/limits'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Begun } from '@/services/begun'
import { addTextGreeting } from '@/services/mine/sayHelloData'
import { tellFailure } from '@/services/tellFailure'
import { CountedText } from '@/ui/CountedText'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './TextGreetingPopup.module.css'

const greeting = new Begun('')

/** Lets the user write a greeting. The text is kept until the server has accepted it, even if the popup closes. */
export default observer(function TextGreetingPopup({ close }: PopupProps) {
  useBackKey(() => {
    close()
    return true
  })
  const save = async () => {
    if (!greeting.value) return close()
    try {
      await greeting.handIn(addTextGreeting)
      Toast.show('添加成功', 'bottom')
      close()
    } catch (error) {
      tellFailure(error)
    }
  }
  return (
    <div className={styles.card} style={{ backgroundImage: `url(${picture('guard/popup_backgroup')})` }}>
      <h2 className={styles.title}>文字打招呼</h2>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
        <Icon name="close" size={20} />
      </button>
      <CountedText
        rows={5}
        longest={LONGEST_GREETING}
        placeholder="如: 哈喽哈喽, 你吃饭了吗"
        value={greeting.value}
        onText={greeting.write}
      />
      <LGBtn width={200} height={40} titleSize={16} onTap={save}>
        保存
      </LGBtn>
    </div>
  )
})
