import type { IMSystemNotifyData } from '@contract/records/im'
import type { Account } from '../account'
import { FIRST_BOX } from '../gifts/catalogue'
import { dateTimeText } from '../time'
import type { World } from '../world'

const WELCOME = 6
export const COMMON = 1

type Notice = Pick<IMSystemNotifyData, 'message_type' | 'title' | 'content'> & Partial<IMSystemNotifyData>

export const notify = (world: World, { id }: Account, notice: Notice) =>
  world.signal(
    id,
    'send_system_notify',
    { user_id: id, create_time: dateTimeText(world.now()), ...notice },
    notice.title,
  )

/** Sends a new user the first notices. */
export function welcome(world: World, me: Account): void {
  notify(world, me, {
    message_type: WELCOME,
    title: '欢迎来到Kivora',
    content: `${me.nickname}，很高兴遇见你！完善资料、完成认证，会有更多人看到你。聊天时请保护好自己，不要转账给陌生人。`,
  })
  notify(world, me, {
    message_type: COMMON,
    title: '视频美颜',
    content: '磨皮、美白、多款滤镜，先调出喜欢的自己，再去视频聊天吧～',
    extra_data: { jump_type: '1', jump_route: 'EFFECTS_BEAUTY_SETTING', jump_desc: '去设置美颜' },
  })
  notify(world, me, {
    message_type: COMMON,
    title: '礼物盲盒上线',
    content: '送TA一个盲盒，里面是什么，拆开才知道～奖品和概率都在这里。',
    extra_data: {
      jump_type: '1',
      jump_route: 'GIFT_BLIND_BOX',
      jump_params: FIRST_BOX,
      jump_desc: '看看有什么',
    },
  })
}

/** Tells a user that the new avatar was refused, and that the old one is back. */
export function avatarRefused(world: World, me: Account, reason: string): void {
  notify(world, me, {
    message_type: COMMON,
    title: '头像未通过审核',
    content: `${reason}，已为你恢复之前的头像。`,
    extra_data: { jump_type: '1', jump_route: 'EDITPROFILE', jump_desc: '重新上传' },
  })
}
