import type { SuperInviteUserProfitItemRsp } from '@contract/records/agency'
import { type FormEvent, useRef } from 'react'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { limitedText } from '@/ui/limitedText'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import { MemberCard } from './MemberCard'
import { RangeBar } from './RangeBar'
import { StatisticsState } from './statisticsState'
import styles from './statistics.module.css'

const LONGEST_NUMBER = 12

const newState = (id: number) =>
  new StatisticsState<SuperInviteUserProfitItemRsp>({
    id,
    keyOf: (member) => member.id,
    ask: Net.organizeStatChildMember,
    askForExport: Net.organizeStatChildMemberExport,
  })

const Search = observer(function Search({ state }: { state: ReturnType<typeof newState> }) {
  const input = useRef<HTMLInputElement>(null)
  const submit = (event: FormEvent) => {
    event.preventDefault()
    state.query()
  }
  const clear = () => {
    state.showNumber = ''
    input.current!.focus()
  }
  return (
    <form className={styles.search} onSubmit={submit}>
      <Icon name="person_search" size={18} />
      <input
        ref={input}
        enterKeyHint="search"
        placeholder="请输入用户编号"
        value={state.showNumber}
        {...limitedText(LONGEST_NUMBER, (text) => (state.showNumber = text))}
      />
      {state.showNumber !== '' && (
        <button type="button" aria-label="清空" onClick={clear}>
          <Icon name="close" size={16} />
        </button>
      )}
    </form>
  )
})

/** The members of an agent, with the earnings of each in the chosen days. */
export default observer(function SuperInviteChildUserStat({ args, close }: PageProps<number>) {
  const state = useScreen(() => newState(args))
  return (
    <>
      <AppBar title="成员列表" onBack={() => close()}>
        <button type="button" onClick={() => void Navigator.push('SUPER_INVITE_CHILD_APPLY')}>
          新增成员
        </button>
      </AppBar>
      <PageBody className={styles.page}>
        <Search state={state} />
        <RangeBar state={state} />
        <h2 className={styles.heading}>收益成员</h2>
        <PagedRows
          list={state.list}
          empty="该时间范围内无数据～"
          render={(member) => <MemberCard member={member} />}
        />
      </PageBody>
    </>
  )
})
