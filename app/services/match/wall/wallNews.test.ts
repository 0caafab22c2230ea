import { beforeEach, expect, test } from 'vitest'
import { WallNews } from './wallNews'

const push = (count: number) => {
  for (let n = 1; n <= count; n++) WallNews.setPushRank({ nickname: `he ${n}`, to_nickname: `she ${n}` })
}
const line = (n: number) => `【he ${n}】与【she ${n}】接通了视频聊天`

beforeEach(WallNews.clear)

test('if there is only one piece of news, it is shown again and again', () => {
  push(1)
  expect(WallNews.line).toBe(line(1))
  WallNews.playNextRank()
  expect(WallNews.line).toBe(line(1))
})

test('only the last twenty pieces of news are kept, and all of them are shown in turn', () => {
  push(22)
  expect(WallNews.rankList).toHaveLength(20)
  const told = Array.from({ length: 20 }, () => (WallNews.playNextRank(), WallNews.line))
  expect(new Set(told)).toEqual(new Set(Array.from({ length: 20 }, (_, index) => line(22 - index))))
})
