import { Popup } from '@/navigation/popup'
import { pickFiles } from '@/platform/filePicker'

/** Lets the user bring his own pictures. */
export const AssestManager = {
  /** Any number of pictures: a browser sets no limit. Empty when he leaves without. */
  toPick: (): Promise<Blob[]> => pickFiles('image', Infinity),

  /** One picture, cut to a square. Null when he leaves without. */
  async picCropped(): Promise<Blob | null> {
    const [file] = await pickFiles('image', 1)
    return file ? ((await Popup.showCropPicture(file)) ?? null) : null
  },
}
