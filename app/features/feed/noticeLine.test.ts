import { DynamicCommentListItem } from '@contract/records/feed'
import { expect, test } from 'vitest'
import { noticeLine, timeAbove } from './noticeLine'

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

test('a notice says to whom it speaks and what has become of its comment', () => {
  const cases: [fields: object, state: number, ...string[]][] = [
    [{}, 1, '@我: ', '真好看', '回复TA'],
    [{}, 2, '@我: ', '真好看', '已回复'],
    [{}, 3, '', '真好看', '已删除'],
    [{}, 9, '@我: ', '真好看', ''],
    [answer, 2, '回复我: ', '谢谢', ''],
    [answer, 3, '', '谢谢', '已删除'],
  ]
  for (const [fields, state, ...line] of cases)
    expect(Object.values(noticeLine(notice(fields), state, ME))).toEqual(line)
})

test('notices of the same five minutes share a time', () => {
  const at = (time: string) => notice({ create_time: `2026-05-01 ${time}` })
  expect(timeAbove(at('12:00:00'), at('12:04:00'))).toBeNull()
  expect(timeAbove(at('12:00:00'), at('12:06:00'))).not.toBeNull()
  expect(timeAbove(at('12:00:00')), 'the first').not.toBeNull()
})
