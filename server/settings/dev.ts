/*
 * Defines the forms of a developer panel; each `run` writes its fields straight into the world and
 * answers with an empty object.
 */
import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { HttpError } from '../http/body'

export const settingsPanel: Panel = {
  title: '设置',
  forms: {
    guardian: {
      button: '清除监护密码',
      fields: { id: '用户 id' },
      run(world, { id }) {
        // Ends teenager mode without the password. Wrong tries stay counted until the next `lock`.
        accountOf(world, id, 'id').adolescent_lock = ''
        return {}
      },
    },
    newest_version: {
      button: '发布新版本',
      fields: {
        version: '版本号，0 表示没有',
        desc: '更新说明',
        is_force: { 0: '可以稍后更新', 1: '必须更新' },
      },
      run(world, { version, desc, is_force }) {
        // Text such as "12" is refused, while 0 passes.
        if (!Number.isInteger(version)) throw new HttpError(400, 'version: a build number')
        world.newestVersion = {
          version: Number(version),
          desc: String(desc ?? ''),
          is_force: Number(is_force ?? 0),
        }
        return {}
      },
    },
  },
}
