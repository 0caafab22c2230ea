import { TestApp } from '../e2e/app'
import { callRows } from './call'
import { chatRows } from './chat'
import { type Row } from './row'
import { startRows } from './start'

const measures = [startRows, chatRows, callRows]

const rows: Row[] = []
for (const measure of measures) {
  const app = await TestApp.start()
  rows.push(...(await measure(app)))
  await app.close()
}
console.table(Object.fromEntries(rows.map(({ what, value, aim = '' }) => [what, { value, aim }])))
