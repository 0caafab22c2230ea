import { Tick } from '@/ui/Tick'
import styles from './Choices.module.css'

interface Props {
  texts: string[]
  /** The number of the chosen text, from 1; 0 for none. */
  chosen: number
  onChoose: (chosen: number) => void
}

/** Texts of which the user can choose one. A second tap undoes the choice. */
export const Choices = ({ texts, chosen, onChoose }: Props) => (
  <div className={styles.list}>
    {texts.map((text, index) => (
      <Tick key={text} isOn={chosen === index + 1} onChange={(isOn) => onChoose(isOn ? index + 1 : 0)}>
        {text}
      </Tick>
    ))}
  </div>
)
