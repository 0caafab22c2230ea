import { expect, test } from 'vitest'
import * as endpoints from './endpoints'

test('no two endpoints share a path', () => {
  const paths = Object.values(endpoints).map((endpoint) => endpoint.path)
  expect(paths.filter((path, index) => paths.indexOf(path) !== index)).toEqual([])
})

test('endpoints that change a balance are declared `once`', () => {
  const repeated = Object.entries(endpoints).filter(([, { reply, once }]) => {
    const { shape = {} } = reply as { shape?: object }
    return !once && ('account' in shape || 'total_score' in shape)
  })
  expect(repeated.map(([name]) => name)).toEqual(['accountInfo', 'getWithdrawAccount'])
})

test('dramas are sent as a bare list, and an empty text means that there are none', () => {
  const { reply } = endpoints.drama
  expect(reply.read('')).toEqual({ list: [] })
  expect(reply.write({ list: [] })).toEqual([])
  expect(() => reply.read([{ id: 1 }])).toThrow('[0].name')
})

test('the steps that follow a task are read and checked as tasks', () => {
  const texts = { name: 'n', id: 1, pic: '', desc: '', jump_route: '', event_code: '' }
  const task = { ...texts, status: 1, award: null, finish: {}, extra_task: null, sort: 0, type: null }
  const { reply } = endpoints.taskList
  const sent = { daily: [{ ...task, extra_task: [task] }], once: [], task_tips: '' }
  expect(JSON.stringify(reply.write(reply.read(sent)))).toBe(JSON.stringify(sent))
  expect(() => reply.read({ ...sent, daily: [{ ...task, extra_task: [{}] }] })).toThrow('extra_task[0].name')
})
