/*
 * Opens the editor that fits a profile field and saves the result. `changeField` finds the handler
 * by the field's `by` and passes a failure to `tellFailure`, so the handlers need no catch of
 * their own. The text dialog saves by itself.
 */
import { Door } from '@/navigation/door'
import { Popup } from '@/navigation/popup'
import { present } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { formatDate, parseTime } from '@/core/time'
import { LocationManager } from '@/services/locationManager'
import { editProfile, profileValue } from '@/services/mine/editProfile'
import { UserModel } from '@/services/mine/userModel'
import { tellFailure } from '@/services/tellFailure'
import type { IBaseInfoData } from './baseInfo'

const editDialog = new Door(() => import('./EditDialog'))

const MILLENNIUM = new Date(2000, 0, 1)

/**
 * The city is read from the user model, unlike the other fields, and a missing user gives null.
 */
export const storedValue = ({ key }: IBaseInfoData): string | number | null =>
  key === 'city' ? (UserModel.userInfo?.city ?? null) : profileValue(key)

/** Asks for a new value of a field, and saves it. */
export const changeField = (field: IBaseInfoData): Promise<void> =>
  changes[field.by](field as never).catch(tellFailure)

const changes: { [By in IBaseInfoData['by']]: (field: Extract<IBaseInfoData, { by: By }>) => Promise<void> } =
  {
    async text({ key, label }) {
      await present(editDialog, { field: key, label }, { bgClose: false })
    },

    async choice({ key, picker }) {
      // Stored choices count from 1 and the picker from 0: a stored 3 opens at index 2, and index
      // 2 is saved as 3. An unset 0 would give -1, so it is raised to 0.
      const index = await Popup.showInfoPicker(picker, Math.max(0, Number(profileValue(key)) - 1))
      if (index !== undefined) await editProfile(key, index + 1)
    },

    async date({ key }) {
      // If the stored text gives no date, the picker opens at 1 January 2000.
      const before = parseTime(String(profileValue(key))) ?? MILLENNIUM
      const day = await Popup.showDatePicker(before)
      if (day && formatDate(day) !== formatDate(before)) await editProfile(key, formatDate(day))
    },

    /** Finds the user's present place, even if an earlier one is known. */
    async place() {
      if (await LocationManager.startLocation({ isAnew: true })) Toast.show('位置已更新', 'center')
    },
  }

export const switchCityShow = (isHidden: boolean): Promise<void> =>
  editProfile('hide_city', isHidden ? 1 : 0).catch(tellFailure)
