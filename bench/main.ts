import { TestApp } from '../e2e/app'
import { callRows } from './call'
import { chatRows } from './chat'
import { dramaRows } from './drama'
import { feedRows } from './feed'
import { giftRows } from './gifts'
import { matchRows } from './match'
import { type Row } from './row'
import { scrollRows } from './scroll'
import { startRows } from './start'
import { wallRows } from './wall'

const measures = {
  start: startRows,
  scroll: scrollRows,
  chat: chatRows,
  call: callRows,
  match: matchRows,
  wall: wallRows,
  gifts: giftRows,
  feed: feedRows,
  drama: dramaRows,
}

const rows: Row[] = []
for (const [name, measure] of Object.entries(measures)) {
  if (process.argv[2] && process.argv[2] !== name) continue
  const app = await TestApp.start()
  rows.push(...(await measure(app)))
  await app.close()
}
console.table(Object.fromEntries(rows.map(({ what, value, aim = '' }) => [what, { value, aim }])))
