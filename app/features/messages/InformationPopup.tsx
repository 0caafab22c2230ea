import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './popupLines.module.css'

/** The steps to a full profile, and the page of each. */
const steps = [
  {
    key: '1',
    lead: '1. 填写',
    what: '职业、学历、体重、身高、年收入、居住情况、情感状态、兴趣爱好',
    why: '等资料, 让对方对您有个基础了解',
    route: 'EDITPROFILE',
  },
  {
    key: '2',
    lead: '2. 认证',
    what: '声卡、个人相册',
    why: ',完成后会在对方推荐列表、聊天页显示,让对方对您更多了解',
    route: 'EDITPROFILE',
  },
  {
    key: '3',
    lead: '3. 发布',
    what: '动态',
    why: ',发布的动态图片累计超过三张会在对方推荐列表显示,获得更多关注',
    route: 'SOCIAL_RELEASE',
  },
  {
    key: '4',
    lead: '4. 认证',
    what: '主页视频',
    why: ',完成后对方查看您的资料页时优先播放您的视频,记得常更新哦~',
    route: 'AUTHENTICATION',
  },
] as const

/** The comma 、 with an invisible space, at which the line may break. Without it, WebKit breaks lines within words. */
const BREAKABLE = '、\u200b'

/** Tells the user what the profile still lacks. `data` marks the open steps with 0. */
export default function InformationPopup({ data, close }: PopupProps & { data: Record<string, unknown> }) {
  const isOpen = ({ key }: { key: string }) => data[key] === 0
  const complete = () => {
    const step = steps.find(isOpen)
    if (!step) return
    void Navigator.push(step.route)
    close()
  }
  return (
    <Card title="资料待完成" wide tone="dark" buttons={<CardBtn onTap={complete}>完善资料</CardBtn>}>
      <p className={styles.label}>完善下面资料获得更多关注</p>
      <div className={styles.lines}>
        {steps.map((step) => (
          <p key={step.key}>
            <b>{step.lead}</b>
            <em>{step.what.replaceAll('、', BREAKABLE)}</em>
            {step.why} {isOpen(step) && <span className={styles.open}>[待完善]</span>}
          </p>
        ))}
      </div>
    </Card>
  )
}
