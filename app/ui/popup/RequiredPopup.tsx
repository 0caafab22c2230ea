import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { picture } from '../picture'
import { Card, CardBtn } from './Card'
import styles from './RequiredPopup.module.css'

/** The steps that features can require of the user, and the page for each of them. */
const requirements = {
  realName: {
    title: '需要实名认证',
    text: '认证通过后开放更多特权哦~',
    button: '去认证',
    route: 'AUTHENTICATION',
  },
  realPerson: {
    title: '需要真人认证',
    text: '真人认证后可以获得认证标签哦~',
    button: '去认证',
    route: 'REAL_PERSON_AUTHENTICATION',
  },
  sayHello: {
    title: '自定义打招呼',
    text: '前往自定义打招呼配置招呼后才可进行搭讪,图片语音招呼能更吸引TA哦~',
    button: '前往配置',
    route: 'SAY_HELLO_SETTING',
  },
  grabChatOpen: {
    title: '开启音视频匹配',
    text: '前往开启音视频匹配获取更多视频/语音通话~',
    button: '前往开启',
    route: 'SETTING',
  },
} as const

interface Props extends PopupProps {
  missing: keyof typeof requirements
  /** False if the user is already on the page for the missing step: the button then only closes the popup. */
  leadsToPage?: boolean
}

/** Says what the user has to do before a feature can be used. */
export default function RequiredPopup({ missing, leadsToPage = true, close }: Props) {
  const { title, text, button, route } = requirements[missing]
  const go = () => {
    if (leadsToPage) void Navigator.push(route)
    close()
  }
  return (
    <Card tone="faint" buttons={<CardBtn onTap={go}>{leadsToPage ? button : '我知道了'}</CardBtn>}>
      {missing === 'realName' && (
        <img className={styles.picture} src={picture('common/real_name_1')} alt="" />
      )}
      <h2 className={styles.title}>{title}</h2>
      {text}
    </Card>
  )
}
