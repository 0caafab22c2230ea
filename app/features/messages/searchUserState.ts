import type { SearchUserInfo } from '@contract/records/otherUser'
import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'

/** Finds people by name, user number or phone number. */
export class SearchUserState {
  text = ''
  results: SearchUserInfo[] = []

  constructor() {
    makeAutoObservable(this, { results: observableRef }, { autoBind: true })
  }

  type(text: string): void {
    this.text = text
  }

  clearInput(): void {
    this.text = ''
  }

  async search(): Promise<void> {
    if (this.text === '') return Toast.show('内容不能为空哦')
    try {
      const { list } = await Net.searchUser({ code: this.text })
      if (list.length === 0) return Toast.show('未搜索到相关用户')
      await whileLoading('搜索中', () => Net.getChatDialogInfo(list.map(({ id }) => id)))
      this.results = list
    } catch (error) {
      tellFailure(error)
    }
  }
}
