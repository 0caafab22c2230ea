import { Held } from '@/core/held'
import { Net } from '../net'
import { surely } from '../surely'
import { levelName } from './intimacyLevels'
import { UserIntimacyModel } from './peerModels'

const OWN = 1

/** Data for all chats: the levels of intimacy, and sentences to send with a tap. */
export const ChatSetting = {
  intimacyConfig: new Held(() => Net.chatIntimacyConfig()),
  quickTexts: new Held(async () => (await Net.quickText()).list),
  commonWords: new Held(async () => (await Net.getCommonWord()).list),

  /** The name of the level that the user has reached with somebody; empty while the levels are not known. */
  curIntimacyLabel: (userId: number): string => ChatSetting.levelName(UserIntimacyModel.get(userId)),

  levelName(intimacy: number): string {
    const { value } = ChatSetting.intimacyConfig
    return value ? levelName(value.list, intimacy) : ''
  },

  /** Saves a sentence that the user has added, and puts it first in the list. */
  async addCommonWord(content: string): Promise<void> {
    const { commonWords } = ChatSetting
    const before = new Set(commonWords.value?.map(({ id }) => id))
    await surely(
      async () => {
        const { id } = await Net.addCommonWord({ content, type: OWN })
        const word = { id, content, type: OWN, category: OWN, extra_content: null }
        commonWords.change((words) => [word, ...words])
      },
      async () => (await commonWords.ask()).some((word) => word.content === content && !before.has(word.id)),
    )
  },

  async delCommonWord(id: number): Promise<void> {
    const { commonWords } = ChatSetting
    await surely(
      () => Net.delCommonWord({ id }),
      async () => (await commonWords.ask()).every((word) => word.id !== id),
    )
    commonWords.change((words) => words.filter((word) => word.id !== id))
  },
}
