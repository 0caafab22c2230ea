/*
 * Loads one person's page, remembers whether that failed and offers the menu for reporting and
 * blocking. The person is not copied here: `user` reads the record from `PersonalUserInfoData`,
 * which `load` fills. `load` can be called again after a failure.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { makeAutoObservable } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { confirmBlack, setBlack } from '@/services/relations/relations'
import { ReportManager } from '@/services/main/reportManager'
import { tellFailure } from '@/services/tellFailure'

const PERSON = 1

/** The page of one user, as others see it. */
export class PersonalPageState {
  hasFailed = false

  constructor(private readonly userId: number) {
    // `userId` never changes and need not be observable; being private, it must also be named in
    // the type argument. `autoBind` allows methods to be passed on as plain callbacks.
    makeAutoObservable<this, 'userId'>(this, { userId: false }, { autoBind: true })
  }

  /** Null until the first answer has come. */
  get user(): ToUserInfo | null {
    return PersonalUserInfoData.page(this.userId)
  }

  start(): void {
    // Visits to the user's own page are not reported.
    if (this.userId !== Global.profile.id) ReportManager.report(ReportEnum.PERSONAL_PAGE)
    void this.load()
  }

  async load(): Promise<void> {
    this.hasFailed = false
    try {
      await PersonalUserInfoData.load(this.userId)
    } catch (error) {
      this.hasFailed = true
      // Without anything to show, the page itself says that loading has failed.
      if (this.user || !(error instanceof TransportFailure)) tellFailure(error)
    }
  }

  openMenu(): void {
    // Read once when the menu opens, so title, confirmation and request agree with each other.
    // While `user` is null, the person counts as not blocked.
    const isBlack = this.user?.is_black === 1
    void Popup.bottomPopup([
      {
        title: '举报',
        callback: () => void Navigator.push('REPORT', { targetId: this.userId, targetKind: PERSON }),
      },
      {
        title: isBlack ? '已拉黑' : '拉黑',
        confirm: isBlack ? undefined : confirmBlack,
        // The second argument is the wanted state, hence the negation: a blocked person is
        // released with false.
        callback: () => void setBlack(this.userId, !isBlack).catch(tellFailure),
      },
      { title: '取消' },
    ])
  }
}
