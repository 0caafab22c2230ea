/*
 * Lists blocked people and lets the user lift each block from its row. `BlackListState` owns the
 * list: `start` requests it, and `release` takes single people out again. The rows only draw a
 * person and pass the id on.
 */
import { PASSED } from '@contract/codes'
import type { UserSimpleListItem } from '@contract/records/discovery'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { setBlack } from '@/services/relations/relations'
import { tellFailure } from '@/services/tellFailure'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { AppBar } from '@/ui/AppBar'
import { KivImg } from '@/ui/KivImg'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { PersonRow } from '@/ui/PersonRow'
import { picture } from '@/ui/picture'
import { raiseShield } from '@/ui/shell/useShield'
import { SmallButton } from '@/ui/SmallButton'
import { useScreen } from '@/ui/useScreen'
import styles from './BlackList.module.css'
import { peopleList } from './peopleList'

class BlackListState {
  readonly people = peopleList(Net.blackList)

  start(): void {
    void this.people.refresh()
  }

  /**
   * The server comes first: the row disappears only after `setBlack` has succeeded, so a failure
   * leaves the list as it was and tells the user. Errors are handled here, and the button gets a
   * promise it can wait for.
   */
  async release(userId: number): Promise<void> {
    try {
      await setBlack(userId, false)
      // Takes out the one person by id, so that the list need not be requested again.
      this.people.remove(userId)
      raiseShield()
    } catch (error) {
      tellFailure(error)
    }
  }
}

/** The people whom the user has blocked. */
export default function BlackList({ close }: PageProps) {
  const state = useScreen(() => new BlackListState())
  // `PersonRow` gets only the nickname rather than the whole record, so no other field can change
  // how the name is shown.
  const row = (person: UserSimpleListItem) => (
    <PersonRow
      user={{ nickname: person.nickname }}
      avatar={<KivImg url={person.avatar} width={48} height={48} radius={8} />}
      end={<SmallButton onTap={() => state.release(person.id)}>移除</SmallButton>}
      beside={<AgeBirthdayComp birthday={person.birthday} sex={person.sex} />}
    >
      {person.real_person_auth === PASSED && (
        <img className={styles.badge} src={picture('common/real_people')} alt="" />
      )}
    </PersonRow>
  )
  return (
    <>
      <AppBar title="黑名单" onBack={() => close()} />
      <PageBody>
        <PagedRows list={state.people} render={row} />
      </PageBody>
    </>
  )
}
