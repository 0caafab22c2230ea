import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import styles from './MineBaseInfo.module.css'

interface IMineBaseInfoData {
  title: string
  key: 'follow' | 'friend' | 'fans' | 'dynamic_num'
  open: () => unknown
}

/** The counters of follows, friends, fans and posts. Each opens what it counts. */
const counters: IMineBaseInfoData[] = [
  { title: '关注', key: 'follow', open: () => Navigator.push('FRIENDS_LIST', 0) },
  { title: '好友', key: 'friend', open: () => Navigator.push('FRIENDS_LIST', 1) },
  { title: '粉丝', key: 'fans', open: () => Navigator.push('FRIENDS_LIST', 2) },
  { title: '动态', key: 'dynamic_num', open: () => Navigator.push('SOCIAL_USER', Global.profile.id!) },
]

export const MineBaseInfo = observer(() => (
  <div className={styles.row}>
    {counters.map(({ title, key, open }) => (
      <button key={key} type="button" className={styles.counter} onClick={open}>
        <b>{UserModel.userInfo?.[key] ?? 0}</b>
        {title}
      </button>
    ))}
  </div>
))
