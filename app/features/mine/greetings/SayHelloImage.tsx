import { MOST_GREETINGS } from '@contract/limits'
import type { UserMediaSayHelloItem } from '@contract/records/media'
import { Toast } from '@/navigation/toast'
import { AssestManager } from '@/services/media/assestManager'
import { greetingPictures } from '@/services/mine/greetingUploads'
import { SayHelloImageData } from '@/services/mine/sayHelloData'
import { observer } from '@/ui/observer'
import { PictureGrid, type ReviewedPicture } from '../PictureGrid'
import { DefaultBox } from './DefaultBox'
import { GreetingTab } from './GreetingTab'
import { stateOf } from './stateOf'

const MOST = MOST_GREETINGS.picture

const asPicture = (item: UserMediaSayHelloItem): ReviewedPicture => ({
  id: item.id,
  resource: item.resource ?? '',
  state: stateOf(item),
  reason: item.reason,
  corner: <DefaultBox data={SayHelloImageData} item={item} />,
})

/** Greetings that are pictures. */
export const SayHelloImage = observer(function SayHelloImage() {
  const items = SayHelloImageData.items.value ?? []
  const count = items.length + greetingPictures.list.length
  const add = async () => {
    if (count >= MOST) return Toast.show(`最多支持上传${MOST}张哦, 请删除一些吧~`, 'bottom')
    const picture = await AssestManager.picCropped()
    if (picture) void greetingPictures.add(picture)
  }
  return (
    <GreetingTab
      data={SayHelloImageData}
      banner="添加自拍，通过审核后系统随机赠送奖励～"
      onAdd={add}
      isEmpty={count === 0}
    >
      <PictureGrid
        pictures={items.map(asPicture)}
        uploads={greetingPictures}
        remove={(id) => SayHelloImageData.remove(id)}
      />
    </GreetingTab>
  )
})
