import { wire } from '@contract/endpoint'
import { expect, test, vi } from 'vitest'
import { getChatDialogInfo } from './endpoints'

test('the records of 450 peers are requested in parts of at most 200', async () => {
  const send = vi.spyOn(wire, 'send').mockResolvedValue([])
  const people = Array.from({ length: 450 }, (_, index) => index + 1)
  await getChatDialogInfo(people)
  const asked = send.mock.calls.map(([, body]) => (body as { to_user_ids: string }).to_user_ids.split(','))
  expect(asked.map(({ length }) => length)).toEqual([200, 200, 50])
  expect(asked.flat().map(Number)).toEqual(people)
})
