import type { ItemListChild } from '@contract/records/wallet'
import { UserModel } from '@/services/mine/userModel'
import type { ItemKind } from '@/services/mall/itemManager'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { KivImg } from '@/ui/KivImg'

interface Props {
  kind: ItemKind
  item: ItemListChild
  /** The width of an avatar frame, in px on a 375 px wide screen. Chat bubbles always have the same size. */
  size: number
}

/** Shows an item: a chat bubble, or an avatar frame around the user's own picture. */
export const ItemPicture = ({ kind, item, size }: Props) =>
  kind === 'bubble' ? (
    <KivImg url={item.icon} width={100} height={45} hideLoading />
  ) : (
    <FramedAvatar avatar={UserModel.userInfo?.original_avatar ?? ''} avatarFrame={item.id} size={size} />
  )
