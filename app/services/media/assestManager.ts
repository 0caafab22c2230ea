import { Popup } from '@/navigation/popup'
import { pickFiles } from '@/platform/filePicker'

/** Lets the user choose pictures from the device. */
export const AssestManager = {
  /** Any number of pictures, since a browser cannot limit it. Empty if the user chooses none. */
  toPick: (): Promise<Blob[]> => pickFiles('image', Infinity),

  /** One picture, cut to a square. Null if the user cancels. */
  async picCropped(): Promise<Blob | null> {
    const [file] = await pickFiles('image', 1)
    return file ? ((await Popup.showCropPicture(file)) ?? null) : null
  },
}
