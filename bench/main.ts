import { TestApp } from '../e2e/app'
import { chatRows } from './chat'
import { type Row } from './row'
import { startRows } from './start'

const measures = [startRows, chatRows]

const rows: Row[] = []
for (const measure of measures) {
  const app = await TestApp.start()
  rows.push(...(await measure(app)))
  await app.close()
}
console.table(Object.fromEntries(rows.map(({ what, value, aim = '' }) => [what, { value, aim }])))
