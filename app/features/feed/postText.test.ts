import { expect, test } from 'vitest'
import { folded } from './postText'

test('a long post is cut after fifty visible characters, those of its topic included', () => {
  const cases: [topic: string, content: string, text: string][] = [
    ['', '好'.repeat(50), '好'.repeat(50)],
    ['', '好'.repeat(51), `${'好'.repeat(50)}...`],
    ['天空', '👨‍👩‍👧'.repeat(48), '👨‍👩‍👧'.repeat(48)],
    ['天空', '好'.repeat(49), `${'好'.repeat(48)}...`],
  ]
  for (const [topic, content, text] of cases)
    expect(folded(topic, content)).toEqual({ text, isCut: text !== content })
})
