/*
 * Lists the person's details as rows of label and value. Values come from `informationOf` and
 * labels from `PersonInformation.showInformation`, matched by row number alone, so both must keep
 * the same order. The icon in the title warns about the whole section, a tap on a row about that
 * one entry.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { PersonInformation } from '@/core/personInformation'
import { Popup } from '@/navigation/popup'
import { copy } from '@/services/copy'
import { Icon } from '@/ui/Icon'
import { picture } from '@/ui/picture'
import { informationOf } from './informationOf'
import styles from './PersonalPageInfo.module.css'
import { Section } from './Section'

/**
 * Position of `show_number` in the result of `informationOf`. This row gets the copy button, so
 * the number must follow if the order there changes.
 */
const ID = 0
/**
 * The last row that stays silent when tapped: `row > CITY` first holds for row 2, the work.
 */
const CITY = 1

const warn = (text: string) => void Popup.showCommonNoticePopup('温馨提示', text)
const warnOfAll = () => warn('对方个人信息为用户自己填写，请注意甄别')
const warnOfOne = () => warn('该资料为用户自填,平台无法保证其真实性,请您谨慎甄别哦！')

/** What the person has filled in, and the `remark`: the name that the user has given to the person. */
export function PersonalPageInfo({ user }: { user: ToUserInfo }) {
  const title = (
    <>
      个人信息
      {user.remark && (
        <small className={styles.remark}>
          【备注:<b>{user.remark}</b>】
        </small>
      )}
    </>
  )
  const hint = (
    <button type="button" className={styles.hint} aria-label="温馨提示" onClick={warnOfAll}>
      <img src={picture('common/exclamation')} alt="" />
    </button>
  )
  return (
    <Section title={title} action={hint}>
      <dl className={styles.rows}>
        {informationOf(user).map((value, row) => (
          <div key={row} className={styles.row} onClick={row > CITY ? warnOfOne : undefined}>
            <dt>{PersonInformation.showInformation[row]}: </dt>
            <dd>{value}</dd>
            {row === ID && (
              <button
                type="button"
                className={styles.copy}
                aria-label="复制"
                onClick={() => void copy(value)}
              >
                <Icon name="copy" size={14} />
              </button>
            )}
          </div>
        ))}
      </dl>
    </Section>
  )
}
