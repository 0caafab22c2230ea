import { MessageKind, SmsPurpose } from '@contract/codes'
import type { LoginRsp } from '@contract/records/login'
import { type Account, isOfficial } from '../account'
import type { World } from '../world'
import type { MemberHandlers, OpenContext, OpenHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { isMobile } from '../text'

const FIRST_COINS = 100

/** Checks an SMS code, which can be used only once. Fails with the reason if the code is not valid. */
export const redeemCode = ({ world, address }: OpenContext, mobile: string, purpose: string, code: string) =>
  world.smsCodes.use({ mobile, purpose, from: address }, code, world.now())

const purposes: string[] = Object.values(SmsPurpose)

function sendCode({ world, address }: OpenContext, mobile: string, purpose: string) {
  if (!isMobile(mobile) || !purposes.includes(purpose)) return { status: false, code: '' }
  const { code } = world.smsCodes.send({ mobile, purpose, from: address }, world.now())
  world.log(`短信验证码 ${mobile}: ${code}`)
  return { status: true, code: '' }
}

export const auth = {
  sendSms: (context, { mobile }) => sendCode(context, mobile, SmsPurpose.LOGIN),

  login(context, { mobile, code }) {
    redeemCode(context, mobile, SmsPurpose.LOGIN, code)
    return signIn(context.world, { phone: mobile })
  },

  oneKeyLogin({ world }, { token }) {
    const phone = world.carrierTokens.redeem(token, world.now())
    if (!phone) throw new Refusal(10127, '一键登录失败，请使用验证码登录')
    return signIn(world, { phone })
  },

  wxLogin({ world }, { code }) {
    const identity = world.wxCodes.redeem(code, world.now())
    if (!identity) throw new Refusal(20922, '微信授权已失效，请重新授权')
    return signIn(world, { wx_id: identity })
  },
} satisfies OpenHandlers

export const session = {
  logout({ world, me }) {
    world.sessions.end(me.id)
  },

  /** Sends a code to the user's phone number. A code for a new number goes to that number. */
  systemSendSms: (context, { mobile, type }) =>
    sendCode(context, type === SmsPurpose.NEW_PHONE ? mobile : context.me.phone, type),

  /** For developers: sends the user a message from the customer service. */
  imTest({ world, me }) {
    const { sending } = world
    sending.pace.check(me.id, world.now())
    const message = { kind: MessageKind.TEXT, content: '这是一条测试消息' }
    sending.deliver(sending.make(world.findAccount(isOfficial)!, me, message))
  },
} satisfies MemberHandlers

/**
 * Makes a new account. Its first coins go through the ledger, like all others. Users who have had these with an earlier
 * account get neither coins nor coupons for matches.
 */
function welcome(world: World, owner: Partial<Account>): Account {
  const account = world.addAccount({ ...owner, coin: 0 })
  if (world.given.take(account, 'welcome'))
    world.ledger.change(account, { coin: FIRST_COINS }, '新人[见面礼]')
  else Object.assign(account, { free_speed_video_num: 0, free_speed_voice_num: 0 })
  return account
}

/** Signs in the owner of a phone number or WeChat identity. Makes the account if there is none. */
function signIn(world: World, owner: { phone: string } | { wx_id: string }): LoginRsp {
  const isOwner = ({ phone, wx_id }: Account) =>
    'phone' in owner ? phone === owner.phone : wx_id === owner.wx_id
  const account = world.findAccount(isOwner) ?? welcome(world, owner)
  const { token, imSig } = world.sessions.start(account.id)
  account.seen = world.now()
  account.leaves_at = 0 // signing in cancels the deletion of the account
  if ('phone' in owner) world.collected.note(account, 'login')
  return { token, new_flg: account.new_flg, id: account.id, im_sig: imSig }
}
