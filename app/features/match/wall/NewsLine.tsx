import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { WallNews } from '@/services/match/wall/wallNews'
import styles from './NewsLine.module.css'

/** Px of the screen a second. */
const SPEED = 77
const FIRST_PAUSE = 3000

/** A line that passes by once. */
function Passing({ text, delay, onPassed }: { text: string; delay: number; onPassed: () => void }) {
  const line = useRef<HTMLParagraphElement>(null)
  const passed = useRef(onPassed)
  passed.current = onPassed
  useEffect(() => {
    const element = line.current!
    const start = element.parentElement!.clientWidth
    const way = start + element.offsetWidth
    const passing = element.animate(
      [{ transform: `translateX(${start}px)` }, { transform: `translateX(${start - way}px)` }],
      { duration: (way / SPEED) * 1000, delay, fill: 'both' },
    )
    passing.onfinish = () => passed.current()
    return () => passing.cancel()
  }, [delay])
  return <p ref={line}>{text}</p>
}

/** Tells who has found whom on the wall. Each round brings the next pair. */
export const NewsLine = observer(function NewsLine() {
  const [round, setRound] = useState(0)
  const { line } = WallNews
  const next = () => {
    WallNews.playNextRank()
    setRound(round + 1)
  }
  return (
    <div className={styles.strip}>
      {line && <Line key={round} text={line} delay={round === 0 ? FIRST_PAUSE : 0} onPassed={next} />}
    </div>
  )
})

/** What comes in while it passes waits for the next round. */
function Line(props: Parameters<typeof Passing>[0]) {
  const [text] = useState(props.text)
  return <Passing {...props} text={text} />
}
