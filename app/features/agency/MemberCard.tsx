import type { SuperInviteUserProfitItemRsp } from '@contract/records/agency'
import { formatReal } from '@/core/text'
import { formatSecond, localText } from '@/core/timeTexts'
import { SuperInvite } from '@/services/agency/superInvite'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { CopiedNumber } from './CopiedNumber'
import styles from './MemberCard.module.css'
import statistics from './statistics.module.css'

type Member = SuperInviteUserProfitItemRsp
type Line = [label: string, value: string | number][]

const profits = (member: Member): Line[] => [
  [
    ['总收益', formatReal(member.total_profit)],
    ['消息收益', formatReal(member.msg_profit)],
  ],
  [
    ['视频收益', formatReal(member.vid_profit)],
    ['音频收益', formatReal(member.voi_profit)],
  ],
  [
    ['礼物收益', formatReal(member.gift_profit + member.kn_gift_profit)],
    ['额外积分', formatReal(member.supplement_dot)],
  ],
]

const activity = (member: Member): Line[] => [
  [
    ['在线时间', formatSecond(member.online_time)],
    ['搭讪数', member.accost_num],
  ],
  [
    ['平均回复时间', `${member.msg_average_recv_time}秒`],
    ['平均通话时长', `${member.call_average_recv_time}秒`],
  ],
  [
    ['邀请通话', member.invite_call],
    ['收到消息', member.recv_chat],
    ['回复消息', member.reply_chat],
  ],
  [
    ['收到通话', member.recv_call],
    ['接听通话', member.answer_call],
    ['拒绝通话', member.reject_call],
  ],
]

function Presence({ online, recent_login_time }: Member) {
  if (online === 1)
    return (
      <p className={styles.presence}>
        当前状态<b>在线中</b>
      </p>
    )
  if (online !== 0 || !recent_login_time) return null
  return (
    <p className={styles.presence}>
      最近登录<span>{localText(recent_login_time)}</span>
    </p>
  )
}

/** One of an agent's members (the users assigned to the agent), with what the member has earned. */
export const MemberCard = observer(function MemberCard({ member }: { member: Member }) {
  const lines = SuperInvite.canShowMoreInfo ? [...profits(member), ...activity(member)] : profits(member)
  return (
    <div className={statistics.space}>
      <article className={statistics.card}>
        <header className={styles.head}>
          <KivImg url={member.avatar} width={40} height={40} radius={20} />
          <div>
            <b>{member.nickname}</b>
            <CopiedNumber number={member.show_number} />
          </div>
          <Presence {...member} />
        </header>
        {lines.map((line) => (
          <p key={line[0]![0]} className={styles.line}>
            {line.map(([label, value]) => (
              <span key={label}>
                {label}: <b>{value}</b>
              </span>
            ))}
          </p>
        ))}
        <footer>额外编号: {member.sp_invite_show_number}</footer>
      </article>
    </div>
  )
})
