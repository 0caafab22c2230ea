import { REVIEWING } from '@contract/codes'
import { fits } from '@contract/text'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { decrypt } from '../api/wire'
import { defaultAvatar } from '../media/files'
import { isBlank, isIdNumber, masked, turnsText } from '../text'
import type { CheckName } from './checks'
import { PROMISE, reasonOf, takePromise } from './rules'
import { addVideo, videoStates } from './videos'

const INVALID = 400
/** What a live check has shown. */
export const ALIVE = 1
export const NOT_ALIVE = 2
const LONGEST_NAME = 50

/** The checks, by `type` of the request. */
const names: Record<number, CheckName> = { 1: 'person', 2: 'name' }

function addressIn(text: string): string {
  try {
    return decrypt(text)
  } catch {
    throw new Refusal(INVALID, '请重新拍照')
  }
}

/** Starts the name check. Only the reviewer sees the photos. The number is stored masked, as the user sees it. */
function handInName(
  { world, me }: MemberContext,
  { real_name, number }: { real_name: string; number: string },
  files: string[],
): void {
  const name = real_name.trim()
  const isName = !isBlank(name) && !turnsText(name) && fits(name, LONGEST_NAME)
  if (!isName || !isIdNumber(number)) throw new Refusal(INVALID, '姓名或身份证号不正确')
  if (!files.every((file) => world.uploads.isUnseen(me.id, file)))
    throw new Refusal(INVALID, '请重新上传照片')
  const shown = { real_name: masked(name, 1), number: masked(number, 10) }
  world.checks.handIn(me, 'name', shown, files, `${shown.real_name} ${shown.number}`)
  world.checks.noteLegalName(me, name)
}

export const verify = {
  getUserIdentify: ({ world, me }) => ({
    real_person: world.checks.stateOf(me, 'person'),
    real_name: world.checks.stateOf(me, 'name'),
    ...videoStates(me),
    female_tips: '完成认证后，更容易被推荐给[合适的人]',
  }),

  verifyTimeCheck({ world, me }, { type }) {
    const name = names[type]
    if (!name) throw new Refusal(INVALID, '认证类型错误')
    world.checks.admit(me, name)
  },

  realPersonIdentify({ world, me }, { person_pic }) {
    const selfie = addressIn(person_pic)
    const { status, resource } = world.checks.stateOf(me, 'person')
    if (status === REVIEWING && resource === selfie) return // a repeat, whose first reply was lost
    if (me.original_avatar === defaultAvatar(me.sex)) throw new Refusal(INVALID, '请先更换头像再开始认证哦')
    world.checks.admit(me, 'person')
    // From now on the selfie can be opened, but no other user gets its address, which is long and random.
    if (!world.uploads.show(me.id, selfie)) throw new Refusal(INVALID, '请重新拍照')
    // The reviewer sees both the old avatar and a new one: if the new one is refused, the old one stays.
    const faces = [me.avatar, me.original_avatar].filter((picture) => picture !== defaultAvatar(me.sex))
    world.checks.handIn(me, 'person', { resource: selfie }, [...new Set([...faces, selfie])])
  },

  faceVerify: ({ world, me }, { certify_id }) => ({
    status: world.checks.confirmAlive(me, certify_id) ? ALIVE : NOT_ALIVE,
  }),

  realNameIdentify(context, request) {
    const { world, me } = context
    if (!world.checks.isAlive(me)) throw new Refusal(403, '请重新完成人脸认证')
    handInName(context, request, [request.hold_pic])
    world.checks.useUpAlive(me)
  },

  realNameIdentify_v: (context, request) =>
    handInName(context, request, [request.front_pic, request.back_pic]),

  addUserVideo: addVideo,

  getRealFollowRule: ({ me }) => ({ content: PROMISE, last_record_reason: reasonOf(me) }),

  readFollowRule: ({ world, me }, { person_pic }) => takePromise(world, me, person_pic),
} satisfies MemberHandlers
