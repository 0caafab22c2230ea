import type { CommonWordItem, IntimacyConfigRsp, QuickTextItem } from '@contract/records/chat'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from '../net'
import { levelName } from './intimacyLevels'
import { UserIntimacyModel } from './peerModels'

const OWN = 1

/** What the server has prepared for chats. Each list is fetched when it is first needed. */
class ChatSettingStore {
  intimacyConfig: IntimacyConfigRsp | null = null
  quickTexts: QuickTextItem[] | null = null
  commonWords: CommonWordItem[] | null = null

  constructor() {
    makeAutoObservable(
      this,
      { intimacyConfig: observableRef, quickTexts: observableRef, commonWords: observableRef },
      { autoBind: true },
    )
  }

  async getIntimacyData(): Promise<void> {
    this.intimacyConfig ??= await Net.chatIntimacyConfig()
  }

  async getQuickTextData(): Promise<void> {
    this.quickTexts ??= (await Net.quickText()).list
  }

  async getCommonWordData(): Promise<void> {
    this.commonWords ??= (await Net.getCommonWord()).list
  }

  /** The name of the level that the user has reached with somebody; empty while the levels are not known. */
  curIntimacyLabel(userId: number): string {
    return this.levelName(UserIntimacyModel.get(userId))
  }

  levelName(intimacy: number): string {
    return this.intimacyConfig ? levelName(this.intimacyConfig.list, intimacy) : ''
  }

  /** Saves an own word. It comes first from then on. */
  async addCommonWord(content: string): Promise<void> {
    const { id } = await Net.addCommonWord({ content, type: OWN })
    const word = { id, content, type: OWN, category: OWN, extra_content: null }
    // A list that was never loaded brings the word along.
    if (this.commonWords) this.commonWords = [word, ...this.commonWords]
  }

  async delCommonWord(id: number): Promise<void> {
    await Net.delCommonWord({ id })
    this.commonWords = this.commonWords?.filter((word) => word.id !== id) ?? null
  }

  clear(): void {
    this.quickTexts = null
    this.commonWords = null
  }
}

export const ChatSetting = new ChatSettingStore()

atLogout(ChatSetting.clear)
