import { ChatUserInfoData } from './chatUserInfoData'
import { UserIntimacyModel } from './peerModels'

/** Whether the user is close enough to somebody. What is held may be missing or old, so a refusal is checked first. */
export async function hasIntimacy(userId: number, limit: number): Promise<boolean> {
  if (UserIntimacyModel.get(userId) < limit) await ChatUserInfoData.onlyGetIntimacy(userId)
  return UserIntimacyModel.get(userId) >= limit
}
