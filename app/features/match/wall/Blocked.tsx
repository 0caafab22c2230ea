import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import { useRunning } from '@/ui/useRunning'
import styles from './Blocked.module.css'

interface Props {
  /** What is missing. */
  text: string
  action: string
  onAction: () => void
  /** The text before the retry button, for users who have done what was missing. */
  hint: string
  onRetry: () => Promise<unknown>
}

/** Replaces the wall of videos for users who first have to do something, such as switching it on. */
export function Blocked({ text, action, onAction, hint, onRetry }: Props) {
  const [retry, isRunning] = useRunning(onRetry)
  return (
    <section className={styles.view}>
      <img src={picture('common/null_data')} alt="" />
      <p>{text}</p>
      <LGBtn width={260} onTap={onAction}>
        {action}
      </LGBtn>
      <small>Kivora提示:常在线能获得更多曝光哦~</small>
      <small>
        {hint}
        <button type="button" onClick={() => retry()}>
          {isRunning ? '请稍候' : '重试'}
        </button>
      </small>
    </section>
  )
}
