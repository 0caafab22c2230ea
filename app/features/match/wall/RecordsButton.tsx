import { MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import styles from './RecordsButton.module.css'

/** Opens the records of past dial-outs (`GrabMatchRecord`). */
export const RecordsButton = () => (
  <button
    type="button"
    className={styles.button}
    onClick={() =>
      void Navigator.push(Global.sex === MALE ? 'GRAB_MATCH_MALE_RECORD' : 'GRAB_MATCH_FEMALE_RECORD')
    }
  >
    匹配
    <br />
    记录
  </button>
)
