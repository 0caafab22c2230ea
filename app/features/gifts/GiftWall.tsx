/*
 * Shows a user's gift wall from a `GiftWallState`: a header with the owner and the total, then
 * each catalogue gift with its count, where a count of 0 gets its own style. Until the wall
 * exists, a loading page takes its place, and it offers a retry only after a failure.
 */
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { KivImg } from '@/ui/KivImg'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import styles from './GiftWall.module.css'
import { GiftWallState } from './giftWallState'

/** All gifts, and how often a user has received each. */
export default observer(function GiftWall({ args: userId, close }: PageProps<number>) {
  // `load` is called without its object, which works because the state binds its methods. `total`
  // may exceed the sum of the counts below, since it includes gifts that have left the catalogue:
  // 3 pieces of such a gift and 1 of a listed one give a total of 4.
  const { wall, owner, total, hasFailed, load } = useScreen(() => new GiftWallState(userId))
  return (
    <>
      <AppBar title="礼物墙" onBack={() => close()} />
      <PageBody className={styles.page} tabIndex={0}>
        {!wall && <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />}
        {wall && (
          <>
            <header className={styles.owner}>
              {owner && (
                <KivImg className={styles.avatar} url={owner.avatar} width={72} height={72} radius={6} />
              )}
              <h2>{owner?.nickname}</h2>
              <p>
                累计收到礼物: <b>{total}个</b>
              </p>
              <img className={styles.charm} src={picture('homePage/charm')} alt="" />
            </header>
            <ul className={styles.gifts}>
              {wall.map(({ gift, count }) => (
                <li key={gift.id} className={count === 0 ? styles.missing : undefined}>
                  <KivImg url={gift.icon} width={66} height={66} hideLoading />
                  <span>
                    {gift.name} x <b>{count}</b>
                  </span>
                </li>
              ))}
            </ul>
          </>
        )}
      </PageBody>
    </>
  )
})
