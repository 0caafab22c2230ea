import { Changed, FEMALE, MALE, REFUSED } from '@contract/codes'
import { LONGEST_INTRO, LONGEST_NICKNAME, MOST_TAGS } from '@contract/limits'
import { fits } from '@contract/text'
import { randomInt } from 'node:crypto'
import { type Account, constellation } from '../account'
import { rewardInviter } from '../activity/invitePage'
import { coarse, nearestCity, readPlace } from '../home/places'
import { mediaLists } from './media'
import { defaultAvatar } from '../media/files'
import { deleteUnused } from '../media/unused'
import { age, dateText } from '../time'
import { avatarRefused, welcome } from '../messages/notices'
import { NICKNAMES, nickname } from '../people/nicknames'
import { MARKER } from '../reviews'
import { lockState } from '../settings/guardian'
import { isBlank, turnsText } from '../text'
import type { World } from '../world'
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'

const INVALID = 400
const AVATAR = '头像'
const TAGS = 55

/** Makes a check for a choice from a list of `count` entries. The app sends its position in that list, from 1. */
const choiceOf = (count: number) => (value: unknown) =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= count

/** The profile fields that users can change themselves, each with a check of the new value. */
const EDITABLE: { [K in keyof Account]?: (value: unknown) => boolean } = {
  nickname: (value) => typeof value === 'string',
  birthday: (value) => typeof value === 'string',
  intro: (value) => typeof value === 'string' && fits(value, LONGEST_INTRO),
  tag: (value) => typeof value === 'string' && isTags(value),
  height: choiceOf(100), // 141 to 240 cm
  weight: choiceOf(85), // 36 to 120 kg
  emotional_state: choiceOf(5),
  live: choiceOf(8),
  work: choiceOf(17),
  income: choiceOf(7),
  education: choiceOf(8),
  hide_city: (value) => value === 0 || value === 1,
}

export const profile = {
  getUserInfo: ({ world, me }) => ({
    ...me,
    ...world.countersOf(me),
    city: me.town,
    adolescent_mode: lockState(me),
  }),

  getUserProfile: ({ me }) => ({
    ...me,
    intro: me.intro || null,
    user_id: me.id,
    user_media: mediaLists(me),
  }),

  userStatisticInfo: ({ world, me }) => world.countersOf(me),

  accountInfo: ({ me }) => me,

  userAccountOther: ({ world, me }) => ({
    ...me,
    ...world.tasks.figuresOf(me),
    // Every new account has coupons for matches, but women cannot use them, since they never pay for calls.
    ...(me.sex === FEMALE && { free_speed_video_num: 0, free_speed_voice_num: 0 }),
  }),

  userNickname() {
    const id = randomInt(NICKNAMES)
    return { nickname: nickname(id), id: id + 1 } // 0 is for names that users type themselves
  },

  initUser({ world, me }, request) {
    if (me.has_entered) return // the first profile is final: this may be a late repeat
    const isFirst = me.new_flg
    const sex = Number(request.sex)
    const inviter = request.invite_code
      ? world.findAccount((account) => account !== me && account.show_number === request.invite_code)
      : undefined
    checkNickname(request.nickname)
    if (sex !== MALE && sex !== FEMALE) throw new Refusal(INVALID, '请选择性别')
    checkBirthday(request.birthday, world.now())
    if (request.invite_code && !inviter) throw new Refusal(INVALID, '邀请ID不存在')
    Object.assign(me, {
      nickname: request.nickname.trim(),
      sex,
      birthday: request.birthday,
      constellation: constellation(request.birthday),
      avatar: defaultAvatar(sex),
      original_avatar: defaultAvatar(sex),
      invite_id: inviter?.id ?? 0,
      registered: world.now(),
      new_flg: false,
    })
    if (isFirst) welcome(world, me)
    if (inviter) rewardInviter(world, inviter, me)
  },

  editUserProfile({ world, me }, changes) {
    for (const [key, value] of Object.entries(changes)) {
      const isTaken = Object.hasOwn(EDITABLE, key) && EDITABLE[key as keyof Account]!(value)
      if (!isTaken) throw new Refusal(INVALID, '资料格式不正确')
    }
    if (changes.nickname !== undefined) checkNickname(changes.nickname)
    if (changes.intro?.includes(MARKER)) throw forbidden()
    if ('birthday' in changes) checkBirthday(changes.birthday, world.now())
    Object.assign(me, changes)
    me.constellation = constellation(me.birthday)
  },

  setAvatar({ world, me }, { person_pic }) {
    if (me.original_avatar === person_pic) return // a repeat, whose first reply was lost
    if (!world.uploads.show(me.id, person_pic)) throw new Refusal(INVALID, '请重新上传头像')
    const before = me.original_avatar
    me.original_avatar = person_pic
    // Only the avatar that was chosen last is reviewed.
    for (const { id, kind, user } of world.reviews.open)
      if (kind === AVATAR && user === me) world.reviews.withdraw(id)
    dropUnapproved(world, me, before)
    const { status, resource: selfie } = world.checks.stateOf(me, 'person')
    const isFaceKnown = selfie !== null && status !== REFUSED
    world.reviews.add({
      kind: AVATAR,
      user: me,
      text: isFaceKnown ? '右图是真人认证照片，须为同一人' : '',
      files: isFaceKnown ? [person_pic, selfie] : [person_pic],
      decide(isApproved, reason) {
        if (isApproved) me.avatar = person_pic
        else avatarRefused(world, me, reason)
        me.original_avatar = me.avatar
        dropUnapproved(world, me, person_pic)
        const { avatar, original_avatar } = me
        world.signal(me.id, 'user_change_signal', {
          type: Changed.PROFILE,
          data: { avatar, original_avatar },
        })
        if (isApproved) world.tasks.did(me, 'upload_avatar')
      },
    })
  },

  setCity({ me }, { longitude, latitude }) {
    const place = readPlace(longitude, latitude)
    if (!place) return { status: 2, city: me.town }
    me.place = coarse(place)
    me.town = nearestCity(place)
    return { status: 1, city: me.town }
  },
} satisfies MemberHandlers

/** Deletes an avatar, unless it was approved: approved ones are kept, since notices to other users show them. */
function dropUnapproved(world: World, me: Account, picture: string): void {
  if (picture === me.avatar) return
  world.uploads.hide(picture) // reviewers can still see it, to compare it with a selfie
  deleteUnused(world, me, [picture])
}

const forbidden = () => new Refusal(INVALID, '内容含有违规信息，请修改后重试')

function checkNickname(text: string): void {
  if (isBlank(text)) throw new Refusal(INVALID, '请输入昵称')
  if (!fits(text, LONGEST_NICKNAME)) throw new Refusal(INVALID, `昵称最多${LONGEST_NICKNAME}个字`)
  if (turnsText(text)) throw new Refusal(INVALID, '昵称含有看不见的符号，请清空后重新输入')
  if (text.includes(MARKER)) throw forbidden()
}

function checkBirthday(text: string, now: number): void {
  if (dateText(Date.parse(`${text}T00:00`)) !== text) throw new Refusal(INVALID, '请选择正确的生日')
  if (age(text, now) < 18) throw new Refusal(INVALID, 'Kivora禁止未满18周岁的未成年人注册使用')
}

function isTags(text: string): boolean {
  const tags = text === '' ? [] : text.split(',')
  const isTag = (tag: string) => /^[1-9]\d?$/.test(tag) && Number(tag) <= TAGS
  return tags.length <= MOST_TAGS && new Set(tags).size === tags.length && tags.every(isTag)
}
