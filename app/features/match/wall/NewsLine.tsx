import { useCallback, useEffect, useRef, useState } from 'react'
import { WallNews } from '@/services/match/wall/wallNews'
import { observer } from '@/ui/observer'
import { passBy } from '@/ui/passBy'
import styles from './NewsLine.module.css'

const FIRST_PAUSE = 3000

interface Props {
  text: string
  delay: number
  onPassed: () => void
}

/** Moves a line through the strip once. A newer text has to wait for the next round. */
function Round({ text, delay, onPassed }: Props) {
  const line = useRef<HTMLParagraphElement>(null)
  const [shown] = useState(text)
  useEffect(() => passBy(line.current!, delay, onPassed), [delay, onPassed])
  return <p ref={line}>{shown}</p>
}

/** The news of the wall: pairs who have just begun a video call, one after the other. */
export const NewsLine = observer(function NewsLine() {
  const [round, setRound] = useState(0)
  const { line } = WallNews
  const next = useCallback(() => {
    WallNews.playNextRank()
    setRound((round) => round + 1)
  }, [])
  return (
    <div className={styles.strip}>
      {line && <Round key={round} text={line} delay={round === 0 ? FIRST_PAUSE : 0} onPassed={next} />}
    </div>
  )
})
