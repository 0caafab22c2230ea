import { Tick } from '@/ui/Tick'
import styles from './Choices.module.css'

interface Props {
  texts: string[]
  /** From 1; 0 for none. */
  chosen: number
  onChoose: (chosen: number) => void
}

/** One of several, or none: a second tap takes the choice back. */
export const Choices = ({ texts, chosen, onChoose }: Props) => (
  <div className={styles.list}>
    {texts.map((text, index) => (
      <Tick key={text} isOn={chosen === index + 1} onChange={(isOn) => onChoose(isOn ? index + 1 : 0)}>
        {text}
      </Tick>
    ))}
  </div>
)
