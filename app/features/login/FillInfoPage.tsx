import { FEMALE, MALE } from '@contract/codes'
import { LONGEST_NICKNAME } from '@contract/limits'
import { SystemConfig } from '@/core/systemConfig'
import { formatDate } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { limitedText } from '@/ui/limitedText'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './FillInfoPage.module.css'
import { FillInfoState } from './fillInfoState'

const sexes = [
  { sex: MALE, name: '男', image: 'boy' },
  { sex: FEMALE, name: '女', image: 'girl' },
]

/** Asks a new user for sex, nickname and birthday. */
export default observer(function FillInfoPage() {
  const state = useScreen(() => new FillInfoState())
  const [refresh, isRefreshing] = useRunning(state.randomNickname)
  useBackKey(Popup.programRollback)
  return (
    <>
      <AppBar title="基本信息" />
      <PageBody className={styles.page}>
        <h2 className={styles.headline}>填写基本资料</h2>
        <p className={styles.online}>
          有<b>{state.onlineCount}</b>位好友正在热聊，完成注册后可见
        </p>
        <div className={styles.sexes} role="radiogroup" aria-label="性别">
          {sexes.map(({ sex, name, image }) => (
            <button
              key={sex}
              type="button"
              role="radio"
              aria-checked={state.sex === sex}
              aria-label={name}
              onClick={() => state.selectSex(sex)}
            >
              <img src={picture(`login/${image}_${state.sex === sex ? 'selected' : 'unSelected'}`)} alt="" />
            </button>
          ))}
        </div>
        <label className={styles.row}>
          昵称
          <input
            type="text"
            placeholder="请输入昵称"
            enterKeyHint="done"
            value={state.nickname}
            {...limitedText(LONGEST_NICKNAME, (text) => (state.nickname = text))}
            onKeyDown={(event) => event.key === 'Enter' && event.currentTarget.blur()}
          />
          {state.sex === MALE && (
            <button
              type="button"
              className={isRefreshing ? styles.turning : undefined}
              aria-label="换一个"
              onClick={() => refresh()}
            >
              <Icon name="refresh" size={20} />
            </button>
          )}
        </label>
        <button type="button" className={styles.row} onClick={() => void state.selectBirthday()}>
          生日
          <span>{formatDate(state.birthday)}</span>
          <Icon name="arrow_right" size={18} />
        </button>
        {!SystemConfig.isAuditMode && (
          <input
            type="text"
            className={styles.invite}
            placeholder="邀请ID(可选)"
            autoComplete="off"
            value={state.inviteCode}
            onInput={(event) => (state.inviteCode = event.currentTarget.value)}
          />
        )}
        <LGBtn width={295} height={48} faded={!state.canComplete} onTap={state.complete}>
          完成
        </LGBtn>
      </PageBody>
    </>
  )
})
