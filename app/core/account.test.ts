import type { OpenAppConfigRsp, SystemConfigRsp } from '@contract/records/config'
import { expect, test, vi } from 'vitest'
import { atLogout, clearLoginInfo } from './account'
import { SystemConfig } from './systemConfig'

test('a logout clears only the configuration of the account, and goes on if a reset fails', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.stubGlobal('window', globalThis)
  const last = vi.fn()
  atLogout(() => {
    throw new Error('no way')
  })
  atLogout(last)
  SystemConfig.openApp = { warning_tip: '谨防诈骗' } as OpenAppConfigRsp
  SystemConfig.server = { notify_account: 'house' } as SystemConfigRsp
  clearLoginInfo()
  expect([SystemConfig.getWarningTip, SystemConfig.getNotifyAccount]).toEqual(['谨防诈骗', 'kv-system'])
  expect(last).toHaveBeenCalledOnce()
  expect(error).toHaveBeenCalledOnce()
})
