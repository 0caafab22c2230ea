/*
 * Explains guarding in a popup of questions and answers. The limit in the second answer is read
 * from `SystemConfig` while rendering, so the text follows the configuration instead of a fixed
 * number. The button closes the popup with 'ok', the result its props declare.
 */
import { SystemConfig } from '@/core/systemConfig'
import type { PopupProps } from '@/navigation/present'
import { observer } from '@/ui/observer'
import { CardBtn } from '@/ui/popup/Card'
import styles from './GuardExplanation.module.css'

export default observer(function GuardExplanation({ close }: PopupProps<'ok'>) {
  return (
    <div className={styles.card}>
      <h2>守护说明</h2>
      <div className={styles.text}>
        <h3>Q：成为守护有什么好处？</h3>
        <p>A：当你们都是彼此的守护天使时, 可以成功解锁聊天、音视频免费畅聊哦~祝福你们</p>
        <h3>Q：怎样成为对方守护？</h3>
        <p>
          A：文字、语音、视频聊天以及送礼均可增加守护值，守护值达到{SystemConfig.getGuardLimit}
          ℃时，即可成为对方守护哦~
        </p>
        <h3>Q：怎样成为对方守护天使？</h3>
        <p>A：成为对方守护的第一名, 即可成为对方守护天使</p>
        <h3>Q：守护值如何计算？</h3>
        <p>A：为对方消耗1金豆增加1守护值</p>
      </div>
      <CardBtn width={200} onTap={() => close('ok')}>
        知道了
      </CardBtn>
    </div>
  )
})
