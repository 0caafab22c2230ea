/*
 * Draws one row for each entry of `BaseInfoDataList` and hands a tap to `changeField`, which picks
 * the way of editing from the kind of field. The place row also has a switch that hides the city.
 */
import { UserModel } from '@/services/mine/userModel'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { Switch } from '@/ui/Switch'
import { useRunning } from '@/ui/useRunning'
import { BaseInfoDataList, type IBaseInfoData, valueText } from './baseInfo'
import styles from './EditBaseInfo.module.css'
import { EditTitle } from './EditTitle'
import { changeField, storedValue, switchCityShow } from './changeField'

/**
 * The `hide_city` value that turns the switch on. `switchCityShow` writes the same 1, so the two
 * must change together.
 */
const HIDDEN = 1

const EditBaseInfoItem = observer(function EditBaseInfoItem({ field }: { field: IBaseInfoData }) {
  const [change] = useRunning(() => changeField(field))
  // The raw value decides whether the switch appears: null or an empty city leaves it out.
  // `valueText` turns the same value into the text of the row.
  const value = storedValue(field)
  return (
    <div className={styles.row}>
      {field.label}
      {field.by === 'place' && value && (
        <label className={styles.hide}>
          开启隐藏
          <Switch name="隐藏城市" isOn={UserModel.userInfo?.hide_city === HIDDEN} onSwitch={switchCityShow} />
        </label>
      )}
      <button
        type="button"
        className={styles.value}
        aria-label={`${valueText(field, value)} 修改${field.label}`}
        onClick={() => change()}
      >
        <span>{valueText(field, value)}</span>
        <Icon name="arrow_right" size={14} />
      </button>
    </div>
  )
})

/** The fields of the profile, each with its value. */
export const EditBaseInfo = () => (
  <section>
    <EditTitle>基本资料</EditTitle>
    <div className={styles.rows}>
      {BaseInfoDataList.map((field) => (
        <EditBaseInfoItem key={field.key} field={field} />
      ))}
    </div>
  </section>
)
