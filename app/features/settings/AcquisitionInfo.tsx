/*
 * Shows one item from the list page together with a record that `AcquisitionInfoState` supplies
 * for a period. The item gives the title, purpose and scenes; the record gives the content, and
 * `countOf` the number beside each scene. Choosing a period in the sheet goes back to the state
 * through `choose`, which the retry after a failure uses too.
 */
import type { AcquisitionItem } from '@contract/records/help'
import type { ReactNode } from 'react'
import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'
import type { PageProps } from '@/navigation/routeTable'
import { periods } from '@/services/settings/acquisitionData'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import styles from './AcquisitionInfo.module.css'
import { AcquisitionInfoState } from './acquisitionInfoState'

/**
 * The import sits inside a function, so loading this page does not by itself load the sheet.
 */
const periodSheet = new Door(() => import('./PeriodSheet'))

/**
 * Values of `record.type`. A record of another type leaves the content block with its heading
 * alone.
 */
const TEXT = 1
const PICTURE = 2

/**
 * `aside` is placed inside the heading, which puts the period button on the same line as the title
 * it belongs to.
 */
function Block({ heading, aside, children }: { heading: string; aside?: ReactNode; children: ReactNode }) {
  return (
    <section className={styles.block}>
      <h3>
        {heading}
        {aside}
      </h3>
      {children}
    </section>
  )
}

/** One kind of personal data: what is collected, why, and how often it was used. */
export default observer(function AcquisitionInfo({ args, close }: PageProps<AcquisitionItem>) {
  const state = useScreen(() => new AcquisitionInfoState(args))
  // `countOf` and `choose` are called apart from `state`, so they must not rely on the call to
  // supply `this`.
  const { item, record, period, hasFailed, countOf, choose } = state
  const choosePeriod = async () => {
    // Cancelling closes the sheet without a value, and the current period then stays as it is.
    const chosen = await present(periodSheet, {}, { look: 'sheet' })
    if (chosen) void choose(chosen)
  }
  // Retrying is offered only after a failure and repeats the current period. A text record with
  // blank content falls back to the item's own. A count of 0 is shown as 0, while an unknown one
  // becomes a dash, because `??` replaces just null and undefined.
  return (
    <>
      <AppBar onBack={() => close()} />
      {!record && <LoadingPage onRetry={hasFailed ? () => void choose(period) : undefined} />}
      {record && (
        <PageBody className={styles.page}>
          <h2 className={styles.title}>「{item.title}」收集情况</h2>
          <Block heading="内容">
            {record.type === TEXT && <p>{record.content || item.content}</p>}
            {record.type === PICTURE && <KivImg className={styles.picture} url={record.content} />}
          </Block>
          <Block heading="目的">
            <p>{item.purpose}</p>
          </Block>
          <Block
            heading="使用场景及其次数"
            aside={
              <button type="button" className={styles.period} onClick={() => void choosePeriod()}>
                {periods[period]}
                <Icon name="arrow_right" size={12} />
              </button>
            }
          >
            {item.scene.map(({ type, title }) => (
              <p key={type} className={styles.scene}>
                {title}
                <span>{countOf(type) ?? '-'}次</span>
              </p>
            ))}
          </Block>
        </PageBody>
      )}
    </>
  )
})
