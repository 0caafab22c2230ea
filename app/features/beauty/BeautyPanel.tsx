import { type ReactNode, useEffect, useRef } from 'react'
import type { ColourFilterName } from '@/platform/beauty/colourFilters'
import { BeautyManager } from '@/services/beauty/beautyManager'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import type { BeautyPageState } from './beautyPageState'
import styles from './BeautyPanel.module.css'
import { StrengthSlider } from './StrengthSlider'

const skinEffects = [
  ['Smooth', '磨皮', 'beauty_smooth'],
  ['Whiten', '美白', 'beauty_whiten'],
] as const

const filters: [ColourFilterName, string][] = [
  ['Brighten', '明亮'],
  ['Creamy', '奶油'],
  ['Fresh', '清新'],
  ['Sweet', '甜美'],
  ['Cozily', '暖阳'],
  ['Sunset', '落日'],
  ['Autumn', '秋日'],
  ['Cool', '冷调'],
  ['Film-like', '胶片'],
  ['Night', '夜色'],
]

interface ChoiceProps {
  label: string
  isChosen: boolean
  onChoose: () => void
  children?: ReactNode
}

function Choice({ label, isChosen, onChoose, children }: ChoiceProps) {
  const ref = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    if (isChosen) ref.current!.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' })
  }, [isChosen])
  return (
    <button
      ref={ref}
      type="button"
      role="radio"
      aria-checked={isChosen}
      className={cx(styles.choice, isChosen && styles.chosen)}
      onClick={onChoose}
    >
      <span className={styles.sign}>{children}</span>
      {label}
    </button>
  )
}

/** Shows the picture without effects while the user holds the button down. */
const CompareButton = ({ onHold }: { onHold: (isHeld: boolean) => void }) => (
  <button
    type="button"
    className={styles.compare}
    aria-label="按住对比原图"
    onPointerDown={({ currentTarget, pointerId }) => {
      currentTarget.setPointerCapture(pointerId)
      onHold(true)
    }}
    onLostPointerCapture={() => onHold(false)}
    onContextMenu={(event) => event.preventDefault()}
  >
    <Icon name="compare" size={22} />
  </button>
)

/** The effects and how strong they are. */
export const BeautyPanel = observer(function BeautyPanel({ state }: { state: BeautyPageState }) {
  const { panel, effect, samples, showPanel, chooseSkinEffect, chooseFilter, setStrength, compare } = state
  return (
    <section className={cx(styles.panel, !BeautyManager.isBeautyOpen && styles.off)}>
      <div className={styles.strength}>
        <StrengthSlider percent={BeautyManager.strengthOf(effect)} onChange={setStrength} />
        <CompareButton onHold={compare} />
      </div>
      <div key={panel} className={styles.choices} role="radiogroup">
        {panel === 'skin'
          ? skinEffects.map(([name, label, icon]) => (
              <Choice
                key={name}
                label={label}
                isChosen={name === effect}
                onChoose={() => chooseSkinEffect(name)}
              >
                <Icon name={icon} size={28} />
              </Choice>
            ))
          : filters.map(([name, label]) => (
              <Choice key={name} label={label} isChosen={name === effect} onChoose={() => chooseFilter(name)}>
                {samples[name] && <img src={samples[name]} alt="" />}
              </Choice>
            ))}
      </div>
      <div className={styles.tabs} role="tablist">
        {(['skin', 'filter'] as const).map((name) => (
          <button
            key={name}
            type="button"
            role="tab"
            aria-selected={name === panel}
            className={cx(styles.tab, name === panel && styles.open)}
            onClick={() => showPanel(name)}
          >
            {name === 'skin' ? '美肤' : '滤镜'}
          </button>
        ))}
      </div>
    </section>
  )
})
