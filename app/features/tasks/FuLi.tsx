/*
 * Puts together the welfare page from two sources. PersonalTaskData.lists goes through HeldView
 * and gives Welfare the daily tasks, the beginners' tasks and a tip, while the figures and quotas
 * come from UserModel.userAccountOther, which is read through count. The page's start asks
 * UserStatusManager for the account figures. The parts that read UserModel are observers, so that
 * new figures can reach the screen.
 */
import { FEMALE, PASSED } from '@contract/codes'
import type { TaskItem, TaskListRsp } from '@contract/records/tasks'
import type { UserAccountOther } from '@contract/records/user'
import type { ReactNode } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { formatSecond } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { LGBtn } from '@/ui/LGBtn'
import { MarkedText } from '@/ui/MarkedText'
import { MineSign } from '@/ui/MineSign'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import styles from './FuLi.module.css'
import { TaskList } from './TaskList'

/**
 * Event codes of tasks whose progress TaskList shows as a time. The daily tasks use the two codes
 * of this list and two more, so a code added here applies to both kinds.
 */
const ONCE_DURATIONS = ['private_video_time', 'match_call_times']
const DAILY_DURATIONS = [...ONCE_DURATIONS, 'voice_call', 'video_call']

/**
 * Turns a figure into a number, with 0 while the account data are missing or the field is null. It
 * reads UserModel at each call, so it should be called while an observer renders, as Today and
 * Quotas do.
 */
const count = (key: keyof UserAccountOther) => Number(UserModel.userAccountOther?.[key] ?? 0)

const Figure = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className={styles.figure}>
    {label}
    <b>{children}</b>
  </div>
)

const Today = observer(function Today() {
  return (
    <section className={styles.card} style={{ backgroundImage: `url(${picture('recharge/apply_img_bg')})` }}>
      <h2 className={styles.title}>今日聊天</h2>
      <div className={styles.figures}>
        <Figure label="聊天人数">{count('chat_num')}</Figure>
        <Figure label="新认识">{count('new_chat_num')}</Figure>
      </div>
      <div className={styles.figures}>
        <Figure label="收到通话">{count('recv_video')}</Figure>
        <Figure label="接听通话">{count('answer_video')}</Figure>
        <Figure label="通话时长">{formatSecond(count('video_time'))}</Figure>
      </div>
      <p className={styles.hint}>温馨提示:数据统计有5~10分钟延迟</p>
    </section>
  )
})

/** The free calls and the cards that the user has left. Each inner list is a row on the screen. */
const quotas: [label: string, key: keyof UserAccountOther, unit: string][][] = [
  [['免费速配视频: ', 'free_appo_call_num', '次']],
  [['免费匹配视频: ', 'free_speed_video_num', '次']],
  [
    ['免费私信视频: ', 'free_call_video_num', '次'],
    ['免费私信语音: ', 'free_call_voice_num', '次'],
  ],
  [
    ['聊天卡: ', 'user_chat_card', '张'],
    ['搭讪卡: ', 'user_accost_card', '张'],
  ],
]

/**
 * The field name doubles as the React key, so a field may appear only once in a row.
 */
const Quotas = observer(function Quotas() {
  return (
    <section className={styles.card} style={{ backgroundImage: `url(${picture('recharge/apply_img_bg')})` }}>
      {quotas.map((row, index) => (
        <p key={index} className={styles.quotas}>
          {row.map(([label, key, unit]) => (
            <span key={key}>
              {label}
              <b>{count(key)}</b>
              {unit}
            </span>
          ))}
        </p>
      ))}
    </section>
  )
})

/**
 * With no tasks this gives false, which React renders as nothing, so the heading goes away with
 * the list.
 */
const Tasks = ({ title, tasks, durations }: { title: string; tasks: TaskItem[]; durations: string[] }) =>
  tasks.length > 0 && (
    <>
      <h2 className={styles.heading}>- {title} -</h2>
      <TaskList tasks={tasks} durations={durations} />
    </>
  )

const Welfare = observer(function Welfare({ daily, once, task_tips }: TaskListRsp) {
  const { sex, real_name_auth } = UserModel.userInfo ?? {}
  // All three conditions must hold; a user who is not loaded yet has neither field and gets no
  // button. The flag is used twice below: for the button, which lies outside the page body, and
  // for a spacer at the end of the body.
  const canGrow = real_name_auth === PASSED && sex === FEMALE && SystemConfig.open_female_grow_up === 1
  return (
    <>
      <PageBody className={styles.page}>
        <Today />
        <Quotas />
        <MineSign />
        {task_tips && (
          <p className={styles.tips}>
            <MarkedText text={task_tips} />
          </p>
        )}
        <Tasks title="日常任务" tasks={daily} durations={DAILY_DURATIONS} />
        <Tasks title="新手任务" tasks={once} durations={ONCE_DURATIONS} />
        {canGrow && <i className={styles.room} />}
      </PageBody>
      {canGrow && (
        <div className={styles.grow}>
          <LGBtn
            height={48}
            colors={['#ff74cb', '#ff6082']}
            onTap={() => void Navigator.push('FEMALE_GROW_UP')}
          >
            成长中心
          </LGBtn>
        </div>
      )}
    </>
  )
})

/** The welfare page: today's chats and calls, free calls and cards, the sign-in and the tasks. */
export default function FuLi({ close }: PageProps) {
  // The state is a bare object with start and no dispose, since it holds nothing that has to be
  // stopped.
  useScreen(() => ({ start: () => UserStatusManager.getOtherAccountInfo() }))
  return (
    <>
      <AppBar title="红包福利" onBack={() => close()} />
      <HeldView held={PersonalTaskData.lists}>{(lists) => <Welfare {...lists} />}</HeldView>
    </>
  )
}
