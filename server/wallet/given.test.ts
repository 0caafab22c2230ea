import { FEMALE, SmsPurpose } from '@contract/codes'
import { expect, test } from 'vitest'
import type { Account } from '../account'
import { auth } from '../login/handlers'
import { AT_ONCE, leave } from '../settings/deletion'
import { promiseReply } from '../chat/replyAward'
import { settings } from '../settings/handlers'
import { tasks } from '../tasks/catalogue'
import { World } from '../world'
import { WECHAT, wallet } from './handlers'
import { coinProduct, packages } from './packages'

const PHONE = '13800000001'
const device = { platform: '', version: '', market_id: 0, device_id: '', channel: '' }

const signUps = {
  phone: (world: World) =>
    auth.oneKeyLogin(
      { world, address: '' },
      { ...device, token: world.carrierTokens.issue(PHONE, world.now()) },
    ),
  WeChat: (world: World) =>
    auth.wxLogin({ world, address: '' }, { ...device, code: world.wxCodes.issue('me', world.now()) }),
}

const succeeds = (act: () => unknown) => {
  try {
    act()
    return true
  } catch {
    return false
  }
}

/** Takes all that a new account can get, and deletes the account. Returns what it got. */
function collect(world: World, me: Account, inviter: Account) {
  const context = { world, me, address: '' }
  const { coin, free_speed_video_num: matches } = me
  const task = tasks.find(({ event }) => event === 'follow')!
  world.tasks.finish(me, task)
  const isSigned = succeeds(() => world.tasks.signIns.sign(me))
  const isPaid = succeeds(() => world.tasks.claim(me, task.id))
  promiseReply(world, inviter, me)
  const isPromised = world.replyAwards.has(`${me.id}_${inviter.id}`)
  const packs = wallet.rechargeItem(context).first_recharge.length
  world.orders.pay(world.orders.place(me, coinProduct(packages[0]!), WECHAT))
  const { coin: before } = inviter
  settings.bindInviteCode(context, { code: inviter.show_number, mobile: null, token: null, type: null })
  const asked = { mobile: me.phone, purpose: SmsPurpose.DELETION, from: '' }
  leave(context, world.smsCodes.send(asked, world.now()).code, AT_ONCE)
  return { coin, matches, isSigned, isPaid, isPromised, packs, invitation: inviter.coin - before }
}

test.each(['phone', 'WeChat'] as const)(
  'a user who deletes the account and signs up again by %s gets no award twice',
  (way) => {
    const world = new World()
    const inviter = world.addAccount({ new_flg: false, sex: FEMALE })
    const signUp = () => world.accounts.get(signUps[way](world).id)!
    const all = {
      coin: 100,
      matches: 1,
      isSigned: true,
      isPaid: true,
      isPromised: true,
      packs: 3,
      invitation: 20,
    }
    expect(collect(world, signUp(), inviter)).toEqual(all)
    const nothing = {
      coin: 0,
      matches: 0,
      isSigned: false,
      isPaid: false,
      isPromised: false,
      packs: 0,
      invitation: 0,
    }
    expect(collect(world, signUp(), inviter)).toEqual(nothing)
  },
)
