/** The key of the chat room of two users, the same from either side: `room_flg`. */
export const roomFlg = (userId: number, otherId: number): string =>
  `${Math.max(userId, otherId)}_${Math.min(userId, otherId)}`
