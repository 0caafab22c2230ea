import readExcelFile from 'read-excel-file/universal'
import { expect, test } from 'vitest'
import { workbook } from './exportExcel'

test('a table becomes a sheet of texts and numbers, the last row first', async () => {
  const header = ['昵称', '总收益', '用户编号']
  const list = [['=1+1', 0.5, '0123'], ['@SUM(A1)', 12, null], ['小美']]
  const [sheet] = await readExcelFile(await workbook({ header, list }))
  expect(sheet).toEqual({
    sheet: 'Sheet1',
    data: [header, ['小美', null, null], ['@SUM(A1)', 12, null], ['=1+1', 0.5, '0123']],
  })
})

test('a table without rows becomes a sheet with only the header', async () => {
  const [sheet] = await readExcelFile(await workbook({ header: ['统计日期'], list: [] }))
  expect(sheet!.data).toEqual([['统计日期']])
})
