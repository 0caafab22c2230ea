import { GreetingStatus } from '@contract/codes'
import type { UserMediaSayHelloItem } from '@contract/records/media'
import { Held } from '@/core/held'
import { Net } from '../net'
import { surely } from '../surely'
import { UserModel } from './userModel'

const KEPT = 300_000

const VOICE = 1
const TEXT = 2
const PICTURE = 3

type Content = Partial<Pick<UserMediaSayHelloItem, 'content' | 'resource' | 'duration'>>

/** The greetings of one kind that the signed-in user has prepared. */
export class SayHelloData {
  readonly items = new Held<UserMediaSayHelloItem[]>(
    async () => (await Net.sayHelloList({ type: this.type })).list,
    KEPT,
  )
  #isChoosing = false

  constructor(
    readonly type: number,
    /** The field of `UserInfo` with the id of the default greeting. */
    private readonly chosen: 'say_hello_1' | 'say_hello_2' | 'say_hello_3',
  ) {}

  /** The id of the greeting that is sent in preference to the others of its kind; 0 if there is none. */
  get defaultId(): number {
    return UserModel.userInfo?.[this.chosen] ?? 0
  }

  /** Creates a greeting. It comes first in the list, and has to be reviewed. */
  async create({ content = '', resource = '', duration = 0 }: Content): Promise<void> {
    const { id } = await Net.createSayHello({ type: this.type, content, link: resource, duration })
    const item = { id, content, resource, duration, reason: null, status: GreetingStatus.REVIEWING }
    this.items.change((items) => [item, ...items.filter((other) => other.id !== id)])
    this.items.renew() // The review may have ended before the server's reply arrived.
  }

  async remove(id: number): Promise<void> {
    await surely(
      () => Net.delSayHello({ id }),
      async () => (await this.items.ask()).every((item) => item.id !== id),
    )
    this.items.change((items) => items.filter((item) => item.id !== id))
    if (this.defaultId === id) UserModel.change({ [this.chosen]: 0 })
  }

  /**
   * Makes a greeting the default. Does nothing while another choice is being sent: the server might get the two in the
   * wrong order.
   */
  async setDefault(id: number): Promise<void> {
    if (this.#isChoosing) return
    this.#isChoosing = true
    try {
      await surely(
        () => Net.setDefaultSayHi({ id, type: this.type }),
        async () => (await Net.getUserInfo())[this.chosen] === id,
      )
      UserModel.change({ [this.chosen]: id })
    } finally {
      this.#isChoosing = false
    }
  }
}

export const SayHelloVoiceData = new SayHelloData(VOICE, 'say_hello_1')
export const SayHelloTextData = new SayHelloData(TEXT, 'say_hello_2')
export const SayHelloImageData = new SayHelloData(PICTURE, 'say_hello_3')

export const sayHellos = [SayHelloVoiceData, SayHelloTextData, SayHelloImageData]

export async function addTextGreeting(content: string): Promise<void> {
  const before = new Set(SayHelloTextData.items.value?.map(({ id }) => id))
  const isNew = (item: UserMediaSayHelloItem) => item.content === content && !before.has(item.id)
  await surely(
    () => SayHelloTextData.create({ content }),
    async () => (await SayHelloTextData.items.ask()).some(isNew),
  )
}
