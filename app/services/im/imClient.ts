import { ImClient, type ImResult } from '@/platform/im/imClient'

/** This window's connection to the message service. */
export const imClient = new ImClient()

/** Whether the message service has done what was asked. A failure is logged. */
export function isDone({ code, desc }: ImResult<unknown>, task: string): boolean {
  if (code !== 0) console.info(`【Kivora】<IM>:${task}失败：${code},${desc}`)
  return code === 0
}
