import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { isOfficial } from '../account'
import { SECOND } from '../time'
import type { World } from '../world'
import { answerTo } from './questions'

const NO_TEXT = '我只看得懂文字，请打字说说你遇到的问题。'

/** From now on, the official account automatically answers the messages that it gets. */
export function openHelpDesk(world: World): void {
  const answer = ({ send_user_id, recv_user_id, message_type, content }: IMChatData) => {
    const user = world.accounts.get(send_user_id)!
    const official = world.accounts.get(recv_user_id)!
    world.messages.read(official.id, String(user.id))
    const text = message_type === MessageKind.TEXT ? answerTo(content) : NO_TEXT
    world.sending.deliver(world.sending.make(official, user, { kind: MessageKind.TEXT, content: text }))
  }
  world.messages.onDelivered.push((record) => {
    if (isOfficial(world.accounts.get(record.recv_user_id)!)) setTimeout(answer, SECOND, record).unref()
  })
}
