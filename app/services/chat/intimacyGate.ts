import { ChatUserInfoData } from './chatUserInfoData'
import { UserIntimacyModel } from './peerModels'

/** Whether the pair has reached `limit`. A stored value that is too low may be old, so the server is asked first. */
export async function hasIntimacy(userId: number, limit: number): Promise<boolean> {
  if (UserIntimacyModel.get(userId) < limit) await ChatUserInfoData.onlyGetIntimacy(userId)
  return UserIntimacyModel.get(userId) >= limit
}
