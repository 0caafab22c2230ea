import { MessageKind, VIDEO } from '@contract/codes'
import type { Account } from '../account'
import { MINUTE, SECOND } from '../time'
import type { Call, Ending, ServerEnding } from './call'

/** How a call that was not answered is described to the caller and to the callee. */
const unanswered: Partial<Record<Ending, [caller: string, callee: string]>> = {
  cancelled: ['已取消', '对方已取消'],
  rejected: ['对方已拒绝', '已拒绝'],
  noAnswer: ['对方无应答', '未接听'],
}
const BROKEN = ['未接通', '未接听']

/**
 * Why the server ended a call: the text for the side with the problem (`here`), and the text for the other side
 * (`there`).
 */
const reasons: Record<ServerEnding, [here: string, there: string]> = {
  noAnswer: ['未接听，通话已结束', '对方暂时无人接听'],
  unpaid: ['金豆不足，通话已结束', '对方金豆不足，通话已结束'],
  lost: ['网络异常，通话已结束', '对方网络异常，通话已结束'],
  left: ['通话已结束', '对方已离开，通话已结束'],
  noFace: ['通话已结束', '没有检测到人脸，通话已结束'],
}

const two = (value: number) => String(value).padStart(2, '0')

/** How a call went, as this side reads it in its chat and in its list of calls. */
export function lineFor(call: Call, side: Account): string {
  if (call.answered === null) {
    const texts = unanswered[call.end!.ending] ?? BROKEN
    return texts[side === call.placed.caller ? 0 : 1]!
  }
  const seconds = call.duration
  const minute = MINUTE / SECOND
  return `通话时长 ${two(Math.floor(seconds / minute))}:${two(seconds % minute)}`
}

export const reasonFor = (ending: ServerEnding, isHere: boolean) => reasons[ending][isHere ? 0 : 1]

/** The chat message that a call leaves behind. */
export function recordOf(call: Call): { kind: number; content: string; attr: object } {
  const [caller, callee] = call.sides
  const isVideo = call.placed.type === VIDEO
  return {
    kind: isVideo ? MessageKind.VIDEO_CALL : MessageKind.VOICE_CALL,
    content: isVideo ? '[视频通话]' : '[语音通话]',
    attr: {
      from: [{ content: lineFor(call, caller) }],
      to: [{ content: lineFor(call, callee) }],
      pay: call.meter.coin,
    },
  }
}
