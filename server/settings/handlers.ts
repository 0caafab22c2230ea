import { scryptSync } from 'node:crypto'
import type { Account } from '../account'
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'

const lockOf = (me: Account, password: string) => scryptSync(password, String(me.id), 32).toString('hex')

export const teenagerMode: MemberHandlers = {
  adolescentModeStatus: ({ me }) => ({ status: me.adolescent_lock ? 1 : 0, pwd: '' }),

  adolescentModeOpen({ me }, { psw }) {
    if (me.adolescent_lock) return { status: 3, pwd: '' } // was on already, with its own password
    if (!psw) throw new Refusal(400, '请输入密码')
    me.adolescent_lock = lockOf(me, psw)
    return { status: 1, pwd: '' }
  },

  adolescentModeClose({ me }, { psw }) {
    if (me.adolescent_lock && me.adolescent_lock !== lockOf(me, psw)) throw new Refusal(400, '密码错误')
    me.adolescent_lock = ''
    return { status: 2, pwd: '' }
  },
}
