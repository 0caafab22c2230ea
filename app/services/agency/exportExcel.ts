import type { DataExport } from '@contract/records/common'
import { isRequestFailure } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { downloadFile, shareFile } from '@/platform/share'
import { tellFailure } from '../tellFailure'

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'
const centred = { align: 'center', alignVertical: 'center' } as const

/**
 * Numbers stay numbers. Everything else becomes text, even if it begins with "=": a name that a user has chosen must
 * not become a formula.
 */
const cell = (value: unknown) =>
  typeof value === 'number'
    ? { value, type: Number, ...centred }
    : { value: String(value ?? ''), type: String, ...centred }

/** An Excel file of the table, with the rows in reverse order. */
export async function workbook({ header, list }: DataExport): Promise<Blob> {
  const { default: writeExcelFile } = await import('write-excel-file/universal')
  const titles = header.map((title) => ({
    ...cell(title),
    fontWeight: 'bold' as const,
    backgroundColor: '#00B37D',
  }))
  const rows = list.toReversed().map((row) => row.map(cell))
  return writeExcelFile([titles, ...rows], {
    sheet: 'Sheet1',
    columns: header.map(() => ({ width: 14 })),
  }).toBlob()
}

const outcomes = { shared: '表格导出成功', dismissed: '表格导出取消', unavailable: '表格导出成功' }

interface Exporting {
  /** Whether the user still waits for the file. If not, it is not offered. */
  isWanted: () => boolean
  /** The text of a loading sign that is shown until the file is made. Without it, there is no sign. */
  sign?: string
}

/**
 * Makes an Excel file of a table from the server. After the user has confirmed a popup, the file is shared with another
 * app, or downloaded if the device cannot share it.
 */
export async function exportExcel(
  name: string,
  ask: () => Promise<DataExport>,
  { isWanted, sign }: Exporting,
): Promise<void> {
  const make = async () => workbook(await ask())
  try {
    const blob = await (sign ? whileLoading(sign, make) : make())
    if (!isWanted()) return
    const file = new File([blob], `${name}_${String(Date.now()).slice(-6)}.xlsx`, { type: XLSX })
    const text = '表格生成成功,点击确认后保存或分享'
    const isConfirmed = await Popup.showCommonNoticePopup('表格导出', text, {
      btnText: '确认',
      bgClose: false,
    })
    if (!isConfirmed) return
    const outcome = await shareFile(file, name)
    if (outcome === 'unavailable') downloadFile(file)
    Toast.show(outcomes[outcome], 'center')
  } catch (error) {
    if (!isWanted()) return
    if (isRequestFailure(error)) return tellFailure(error)
    console.warn('导出表格时出现异常：', error)
    Toast.show(`导出表格失败:${String(error)},请联系客服`)
  }
}
