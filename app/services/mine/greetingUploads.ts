import { Toast } from '@/navigation/toast'
import { OwnUploads, type Place } from './ownUpload'
import { type SayHelloData, SayHelloImageData, SayHelloVoiceData } from './sayHelloData'

/** The destination of uploads that become greetings of one kind. */
const greeting = (place: string, data: SayHelloData, kind: Place['kind'], scene: Place['scene']): Place => ({
  place,
  kind,
  scene,
  async add(resource, duration) {
    await data.create({ resource, duration })
    Toast.show('添加成功', kind === 'PIC' ? 'bottom' : 'top')
  },
  has: async (address) => (await data.items.ask()).some(({ resource }) => resource === address),
})

export const voiceGreeting = greeting('voice_greeting', SayHelloVoiceData, 'VOICE', 'USER_VOICE')

/** Uploads of pictures that become greetings. */
export const greetingPictures = new OwnUploads(
  greeting('picture_greeting', SayHelloImageData, 'PIC', 'USER_PIC'),
)
