import { Toast } from '@/navigation/toast'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'

const SHORTEST = 6
const LONGEST = 12

/** Tells the server by whose code the user was invited. True if this has worked. */
export async function bindInviter(code: string): Promise<boolean> {
  if (!code) Toast.show('请输入邀请码~', 'bottom')
  else if (code.length < SHORTEST || code.length > LONGEST) Toast.show('邀请码错误~', 'bottom')
  else return bind(code)
  return false
}

async function bind(code: string): Promise<boolean> {
  try {
    await surely(
      async () => UserModel.change({ invite_id: (await Net.bindInviteCode({ code })).id }),
      async () => (await Net.getUserInfo()).invite_id !== 0,
    )
    Toast.show('绑定成功', 'bottom')
    return true
  } catch (error) {
    tellFailure(error)
    return false
  }
}
