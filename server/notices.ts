import type { Account } from './account'
import { dateTimeText } from './time'
import type { World } from './world'

const WELCOME = 6

export function welcome(world: World, me: Account): void {
  const title = '欢迎来到Kivora'
  world.signal(
    me.id,
    'send_system_notify',
    {
      user_id: me.id,
      message_type: WELCOME,
      title,
      content: `${me.nickname}，很高兴遇见你！完善资料、完成认证，会有更多人看到你。聊天时请保护好自己，不要转账给陌生人。`,
      create_time: dateTimeText(world.now()),
    },
    title,
  )
}
