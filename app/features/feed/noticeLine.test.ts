import { DynamicCommentListItem } from '@contract/records/feed'
import { expect, test } from 'vitest'
import { NotifyState } from '@/services/feed/dynamicNotifyStatModel'
import { noticeLine, timeAbove } from './noticeLine'

const { ANSWERED, OPEN, REMOVED } = NotifyState
const ME = 1
const notice = (fields: object) =>
  DynamicCommentListItem.read({
    id: 5,
    user_id: 2,
    content: '真好看',
    create_time: '2026-05-01 12:00:00',
    user: {},
    ...fields,
  })
const answer = { user_id: ME, reply_content: '谢谢', reply_time: '2026-05-01 12:10:00' }

test('a notice says whether it is a comment or an answer, and whether it was answered or deleted', () => {
  const cases: [fields: object, state: number, ...string[]][] = [
    [{}, OPEN, '@我: ', '真好看', '回复TA'],
    [{}, ANSWERED, '@我: ', '真好看', '已回复'],
    [{}, REMOVED, '', '真好看', '已删除'],
    [{}, 9, '@我: ', '真好看', ''],
    [answer, ANSWERED, '回复我: ', '谢谢', ''],
    [answer, REMOVED, '', '谢谢', '已删除'],
  ]
  for (const [fields, state, ...line] of cases)
    expect(Object.values(noticeLine(notice(fields), state, ME))).toEqual(line)
})

test('a notice shows its time unless the newer one came within five minutes', () => {
  const at = (time: string) => notice({ create_time: `2026-05-01 ${time}` })
  expect(timeAbove(at('12:00:00'), at('12:04:00'))).toBeNull()
  expect(timeAbove(at('12:00:00'), at('12:06:00'))).not.toBeNull()
  expect(timeAbove(at('12:00:00')), 'the newest notice').not.toBeNull()
})
