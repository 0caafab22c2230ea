import { expect, test } from 'vitest'
import { Begun } from './begun'

test('a double tap sends a form only once, and what the user writes meanwhile stays', async () => {
  const sentence = new Begun('')
  const sent: string[] = []
  let answer = () => {}
  const send = (text: string) => {
    sent.push(text)
    return new Promise<void>((resolve) => (answer = resolve))
  }
  sentence.write('在吗')
  const taps = [sentence.handIn(send), sentence.handIn(send)]
  answer()
  await Promise.all(taps)
  expect([sent, sentence.value]).toEqual([['在吗'], ''])

  sentence.write('晚安')
  const tap = sentence.handIn(send)
  sentence.write('早安')
  answer()
  await tap
  expect([sent, sentence.value]).toEqual([['在吗', '晚安'], '早安'])
})
