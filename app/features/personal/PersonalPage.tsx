/*
 * Loads a person by id and arranges the sections of the page in a scroller, with the title bar and
 * the footer outside it. Until there is a user, a plain bar and a loading view stand in, with a
 * retry after a failure. `is_mine` then decides between the edit button and the footer for other
 * people, who also get a menu in the title bar. The sections for tags and recent pictures appear
 * only if they have content.
 */
import { type UIEvent, useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { EditBar } from './EditBar'
import styles from './PersonalPage.module.css'
import { PersonalPageBaseInfo } from './PersonalPageBaseInfo'
import { PersonalPageBottom } from './PersonalPageBottom'
import { PersonalPageInfo } from './PersonalPageInfo'
import { PersonalPageReal } from './PersonalPageReal'
import { PersonalPageSocial } from './PersonalPageSocial'
import { PersonalPageState } from './personalPageState'
import { PersonalPageTag } from './PersonalPageTag'
import { PersonalPageTop } from './PersonalPageTop'

const MINE = 1

/** The page of a person. Scrolling moves the text over the pictures; then the title bar shows the name. */
export default observer(function PersonalPage({ args: userId, close }: PageProps<number>) {
  const { user, hasFailed, load, openMenu } = useScreen(() => new PersonalPageState(userId))
  const [isFolded, setFolded] = useState(false)
  // Hooks belong above this return: React needs them in the same order on every render, with or
  // without a user.
  if (!user)
    return (
      <>
        <AppBar onBack={() => close()} />
        <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />
      </>
    )

  const scrolled = ({ currentTarget: scroller }: UIEvent) => {
    // This relies on the markup below: the pictures must be the first element in the scroller, and
    // the title bar the element right after it. Wrapping or moving either one would measure the
    // wrong element.
    const [pictures, bar] = [scroller.firstElementChild!, scroller.nextElementSibling!]
    // Folds once less of the pictures is left in view than the height of the bar. With pictures of
    // 400 and a bar of 60 pixels, the page is unfolded at 340 and folded at 341. Setting the same
    // value again changes nothing, so this can run on every scroll event.
    setFolded(scroller.scrollTop > pictures.clientHeight - bar.clientHeight)
  }
  // Compared with the code 1 from the record, not with an id, so the page needs no knowledge of
  // who is logged in.
  const isMine = user.is_mine === MINE
  return (
    <div className={styles.page}>
      <div className={styles.scroller} onScroll={scrolled}>
        <PersonalPageTop user={user} />
        <div className={styles.sheet}>
          <PersonalPageBaseInfo user={user} />
          <PersonalPageInfo user={user} />
          <PersonalPageReal user={user} />
          {user.tag && <PersonalPageTag tag={user.tag} />}
          {user.recent_dynamic.length > 0 && (
            <PersonalPageSocial userId={user.id} pictures={user.recent_dynamic} />
          )}
        </div>
      </div>
      <header className={cx(styles.bar, isFolded && styles.folded)}>
        <button type="button" className={styles.button} aria-label="返回" onClick={() => close()}>
          <Icon name="back" size={20} />
        </button>
        <h1 className={styles.name}>{user.nickname}</h1>
        {!isMine && (
          <button type="button" className={styles.button} aria-label="更多" onClick={openMenu}>
            <Icon name="more" size={20} />
          </button>
        )}
      </header>
      <footer className={styles.bottom}>
        {isMine ? <EditBar userId={userId} /> : <PersonalPageBottom user={user} />}
      </footer>
    </div>
  )
})
