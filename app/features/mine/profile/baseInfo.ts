import { PersonInformation } from '@/core/personInformation'
import type { InfoPicker } from '@/navigation/popup'
import type { ProfileKey } from '@/services/mine/editProfile'

/** One field of the profile: its name, and how it is changed. */
export type IBaseInfoData = { label: string } & (
  | { key: 'city'; by: 'place' }
  | { key: 'birthday'; by: 'date' }
  | { key: ProfileKey; by: 'text' }
  | { key: ProfileKey; by: 'choice'; picker: InfoPicker }
)

const { height, weight, emotionalState, live, work, income, education } = PersonInformation

const choice = (label: string, key: ProfileKey, options: string[], unit?: string, title = label) =>
  ({ label, key, by: 'choice', picker: { title, options, unit } }) as const

/** The fields in the order of the page. A choice is stored as its position in the list, from 1. */
export const BaseInfoDataList: IBaseInfoData[] = [
  { label: '生日', key: 'birthday', by: 'date' },
  { label: '当前城市', key: 'city', by: 'place' },
  { label: '昵称', key: 'nickname', by: 'text' },
  // Height and weight are stored as the difference from the first value, which cannot be chosen: 0 means not set.
  choice('身高', 'height', height.slice(1), 'cm'),
  choice('体重', 'weight', weight.slice(1), 'kg'),
  choice('情感状况', 'emotional_state', emotionalState, undefined, '情感状态'),
  choice('居住情况', 'live', live),
  choice('职业', 'work', work),
  choice('收入', 'income', income),
  { label: '自我介绍', key: 'intro', by: 'text' },
  choice('学历', 'education', education),
]

const UNSET = '未设置'

/** What a row shows for the stored value. */
export function valueText(field: IBaseInfoData, value: string | number | null): string {
  if (field.by === 'text') return String(value ?? UNSET)
  if (field.by !== 'choice') return String(value || UNSET)
  const { options, unit = '' } = field.picker
  const option = options[Number(value) - 1]
  return option === undefined ? UNSET : option + unit
}
