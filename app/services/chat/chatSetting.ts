import { Held } from '@/core/held'
import { Net } from '../net'
import { levelName } from './intimacyLevels'
import { UserIntimacyModel } from './peerModels'

const OWN = 1

/** What the server has prepared for chats. */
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

  /** Saves an own word. It comes first from then on. */
  async addCommonWord(content: string): Promise<void> {
    const { id } = await Net.addCommonWord({ content, type: OWN })
    const word = { id, content, type: OWN, category: OWN, extra_content: null }
    ChatSetting.commonWords.change((words) => [word, ...words])
  },

  async delCommonWord(id: number): Promise<void> {
    await Net.delCommonWord({ id })
    ChatSetting.commonWords.change((words) => words.filter((word) => word.id !== id))
  },
}
